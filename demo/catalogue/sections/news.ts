import { channels } from '../channels';
import { liveEventsAt } from '../events';
import { documentaries } from '../films/documentaries';
import { news as reports } from '../films/news';
import type { Section } from '../model';
import { unchanged } from '../texts';

const stations = channels.filter(({ title }) => title.includes('News'));

export const news = (now: number): Omit<Section, 'name'> => ({
  title: unchanged('News'),
  heroes: liveEventsAt(now)
    .filter(({ channelId }) => stations.some(({ id }) => id === channelId))
    .map((item) => ({ item, callToAction: unchanged('Watch live') })),
  rows: [
    {
      exid: 'news-today',
      name: unchanged('In short'),
      type: 'VOD_VIDEO',
      items: reports,
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    { exid: 'news-channels', name: unchanged('On air'), type: 'EPG_NOW_NEXT', items: stations },
    {
      exid: 'news-stories',
      name: unchanged('The long version'),
      type: 'VOD_VIDEO',
      items: documentaries,
    },
  ],
});
