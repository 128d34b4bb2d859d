import { kids as films } from '../films/kids';
import type { Section } from '../model';
import { playlists } from '../playlists';
import { buttonAndMoss } from '../series/buttonAndMoss';
import { unchanged } from '../texts';

export const kids = (): Omit<Section, 'name'> => ({
  title: unchanged('Kids'),
  heroes: films.slice(0, 2).map((item) => ({ item, callToAction: unchanged('Watch now') })),
  rows: [
    {
      exid: 'kids-films',
      name: unchanged('Big adventures'),
      type: 'VOD_VIDEO',
      items: films,
      display: { playlistImageType: 'POSTER', hideMetadata: true },
    },
    ...buttonAndMoss.seasons.map(({ number, episodes }) => ({
      exid: `kids-button-${number}`,
      name: unchanged(`${buttonAndMoss.title} ${number}`),
      type: 'VOD_VIDEO' as const,
      items: episodes,
    })),
    {
      exid: 'kids-bedtime',
      name: unchanged('Nearly bedtime'),
      type: 'PLAYLISTS',
      items: playlists.filter(({ videos }) =>
        videos.every(({ genres }) => genres.includes('Kids')),
      ),
    },
  ],
});
