/*
 * Builds the news page, whose heroes depend on the time passed in while its rows do not. The news
 * channels are picked once and used twice: to find running programmes for the heroes, and as the
 * items of the channel row.
 */
import { channels } from '../channels';
import { liveEventsAt } from '../events';
import { documentaries } from '../films/documentaries';
import { news as reports } from '../films/news';
import type { Section } from '../model';
import { texts, translated } from '../texts';

/**
 * The match is case-sensitive and works anywhere in the title.
 */
const newsChannels = channels.filter(({ title }) => title.includes('News'));

/**
 * There is one hero for each matching live event, without an upper limit, and none when nothing
 * matches.
 */
export const news = (now: number): Omit<Section, 'name'> => ({
  title: texts.news,
  heroes: liveEventsAt(now)
    .filter(({ channelId }) => newsChannels.some(({ id }) => id === channelId))
    .map((item) => ({ item, callToAction: texts.watchLive })),
  rows: [
    {
      exid: 'news-today',
      name: translated('In short', 'Kurz gesagt', 'En bref', 'باختصار', '手短に'),
      type: 'VOD_VIDEO',
      items: reports,
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'news-channels',
      name: translated('On air', 'Auf Sendung', 'À l’antenne', 'على الهواء', '放送中'),
      type: 'EPG_NOW_NEXT',
      items: newsChannels,
    },
    {
      exid: 'news-stories',
      name: translated(
        'The long version',
        'Die lange Fassung',
        'La version longue',
        'القصة الكاملة',
        'じっくり詳しく',
      ),
      type: 'VOD_VIDEO',
      items: documentaries,
    },
  ],
});
