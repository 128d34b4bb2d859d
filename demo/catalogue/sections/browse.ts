import { comedy } from '../films/comedy';
import { documentaries } from '../films/documentaries';
import { drama } from '../films/drama';
import { food } from '../films/food';
import { kids } from '../films/kids';
import { music } from '../films/music';
import { nature } from '../films/nature';
import { sport } from '../films/sport';
import { thrillers } from '../films/thrillers';
import type { Section } from '../model';
import { playlists } from '../playlists';
import { series } from '../series/series';
import { unchanged } from '../texts';

export const browse = (): Omit<Section, 'name'> => ({
  title: unchanged('Browse'),
  heroes: playlists
    .slice(0, 1)
    .map((item) => ({ item, callToAction: unchanged('Open the playlist') })),
  rows: [
    {
      exid: 'browse-drama',
      name: unchanged('Drama'),
      type: 'VOD_VIDEO',
      items: drama,
      display: { playlistImageType: 'POSTER' },
    },
    { exid: 'browse-series', name: unchanged('Series'), type: 'SERIES', items: series },
    { exid: 'browse-thrillers', name: unchanged('Thrillers'), type: 'VOD_VIDEO', items: thrillers },
    { exid: 'browse-comedy', name: unchanged('Comedy'), type: 'VOD_VIDEO', items: comedy },
    {
      exid: 'browse-documentaries',
      name: unchanged('Documentaries'),
      type: 'VOD_VIDEO',
      items: documentaries,
    },
    { exid: 'browse-nature', name: unchanged('Nature'), type: 'VOD_VIDEO', items: nature },
    { exid: 'browse-food', name: unchanged('Food'), type: 'VOD_VIDEO', items: food },
    { exid: 'browse-music', name: unchanged('Music'), type: 'VOD_VIDEO', items: music },
    {
      exid: 'browse-kids',
      name: unchanged('Kids'),
      type: 'VOD_VIDEO',
      items: kids,
      display: { playlistImageType: 'POSTER' },
    },
    { exid: 'browse-sport', name: unchanged('Sport stories'), type: 'VOD_VIDEO', items: sport },
    { exid: 'browse-playlists', name: unchanged('Playlists'), type: 'PLAYLISTS', items: playlists },
  ],
});
