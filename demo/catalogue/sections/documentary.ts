import { documentaries } from '../films/documentaries';
import { tagged } from '../films/films';
import { nature } from '../films/nature';
import type { Section } from '../model';
import { fiveMinuteAtlas } from '../series/fiveMinuteAtlas';
import { series } from '../series/series';
import { wildHours } from '../series/wildHours';

export const documentary = (): Omit<Section, 'name'> => ({
  title: 'Documentaries',
  heroes: [{ item: wildHours, callToAction: 'Start the series' }],
  rows: [
    {
      exid: 'documentary-films',
      name: 'People who took the time',
      type: 'VOD_VIDEO',
      items: documentaries,
    },
    { exid: 'documentary-nature', name: 'Nobody was looking', type: 'VOD_VIDEO', items: nature },
    {
      exid: 'documentary-series',
      name: 'In several parts',
      type: 'SERIES',
      items: series.filter(({ genres }) => genres.includes('Documentary')),
    },
    {
      exid: 'documentary-atlas',
      name: fiveMinuteAtlas.title,
      type: 'SEASONS',
      items: fiveMinuteAtlas.seasons,
    },
    {
      exid: 'documentary-true',
      name: 'It really happened',
      type: 'VOD_VIDEO',
      items: tagged('true-story'),
    },
  ],
});
