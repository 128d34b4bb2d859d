import { channels } from '../channels';
import { music as films } from '../films/music';
import type { Section } from '../model';
import { unchanged } from '../texts';

const isConcert = ({ genres }: { genres: string[] }) => genres.includes('Concert');

export const music = (): Omit<Section, 'name'> => ({
  title: unchanged('Music'),
  heroes: films.slice(0, 1).map((item) => ({ item, callToAction: unchanged('Play it loud') })),
  rows: [
    {
      exid: 'music-concerts',
      name: unchanged('Front row'),
      type: 'VOD_VIDEO',
      items: films.filter(isConcert),
      display: {
        rowType: 'FEATURED',
        description: unchanged(
          'The whole concert, with the encore and the argument about the encore.',
        ),
      },
    },
    {
      exid: 'music-stories',
      name: unchanged('Behind the sound'),
      type: 'VOD_VIDEO',
      items: films.filter((film) => !isConcert(film)),
    },
    {
      exid: 'music-channel',
      name: unchanged('Always on'),
      type: 'EPG_NOW_NEXT',
      items: channels.filter(({ title }) => title === 'Encore'),
    },
  ],
});
