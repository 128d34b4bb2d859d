import { kids as films } from '../films/kids';
import type { Section } from '../model';
import { playlists } from '../playlists';
import { buttonAndMoss } from '../series/buttonAndMoss';

export const kids = (): Omit<Section, 'name'> => ({
  title: 'Kids',
  heroes: films.slice(0, 2).map((item) => ({ item, callToAction: 'Watch now' })),
  rows: [
    {
      exid: 'kids-films',
      name: 'Big adventures',
      type: 'VOD_VIDEO',
      items: films,
      display: { playlistImageType: 'POSTER', hideMetadata: true },
    },
    ...buttonAndMoss.seasons.map(({ number, episodes }) => ({
      exid: `kids-button-${number}`,
      name: `${buttonAndMoss.title} ${number}`,
      type: 'VOD_VIDEO' as const,
      items: episodes,
    })),
    {
      exid: 'kids-bedtime',
      name: 'Nearly bedtime',
      type: 'PLAYLISTS',
      items: playlists.filter(({ videos }) =>
        videos.every(({ genres }) => genres.includes('Kids')),
      ),
    },
  ],
});
