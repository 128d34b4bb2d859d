import { documentaries } from '../films/documentaries';
import { tagged } from '../films/films';
import { nature } from '../films/nature';
import type { Section } from '../model';
import { fiveMinuteAtlas } from '../series/fiveMinuteAtlas';
import { series } from '../series/series';
import { wildHours } from '../series/wildHours';
import { unchanged } from '../texts';

export const documentary = (): Omit<Section, 'name'> => ({
  title: unchanged('Documentaries'),
  heroes: [{ item: wildHours, callToAction: unchanged('Start the series') }],
  rows: [
    {
      exid: 'documentary-films',
      name: unchanged('People who took the time'),
      type: 'VOD_VIDEO',
      items: documentaries,
    },
    {
      exid: 'documentary-nature',
      name: unchanged('Nobody was looking'),
      type: 'VOD_VIDEO',
      items: nature,
    },
    {
      exid: 'documentary-series',
      name: unchanged('In several parts'),
      type: 'SERIES',
      items: series.filter(({ genres }) => genres.includes('Documentary')),
    },
    {
      exid: 'documentary-atlas',
      name: unchanged(fiveMinuteAtlas.title),
      type: 'SEASONS',
      items: fiveMinuteAtlas.seasons,
    },
    {
      exid: 'documentary-true',
      name: unchanged('It really happened'),
      type: 'VOD_VIDEO',
      items: tagged('true-story'),
    },
  ],
});
