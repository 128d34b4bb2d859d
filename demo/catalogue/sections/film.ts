import { comedy } from '../films/comedy';
import { drama } from '../films/drama';
import { films, mixed, tagged } from '../films/films';
import { thrillers } from '../films/thrillers';
import type { Section } from '../model';
import { plans } from '../plans';
import { playlists } from '../playlists';
import { unchanged } from '../texts';

const inCinemaPlan = mixed(films.filter(({ licenceId }) => licenceId === plans.cinema.id));

export const film = (): Omit<Section, 'name'> => ({
  title: unchanged('Films'),
  heroes: inCinemaPlan.slice(0, 2).map((item) => ({ item, callToAction: unchanged('Watch now') })),
  rows: [
    {
      exid: 'film-premium',
      name: unchanged('Straight from the cinema'),
      type: 'VOD_VIDEO',
      items: inCinemaPlan,
      display: { rowType: 'FEATURED', description: plans.cinema.description },
    },
    {
      exid: 'film-drama',
      name: unchanged('Big feelings'),
      type: 'VOD_VIDEO',
      items: drama,
      display: { playlistImageType: 'POSTER' },
    },
    {
      exid: 'film-thrillers',
      name: unchanged('Hold your breath'),
      type: 'VOD_VIDEO',
      items: thrillers,
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'film-comedy',
      name: unchanged('Trouble, but funny'),
      type: 'VOD_VIDEO',
      items: comedy,
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'film-prizes',
      name: unchanged('Award winners'),
      type: 'VOD_VIDEO',
      items: tagged('award-winner'),
    },
    {
      exid: 'film-playlists',
      name: unchanged('Sorted by mood'),
      type: 'PLAYLISTS',
      items: playlists,
      display: { playlistImageType: 'TITLE' },
    },
  ],
});
