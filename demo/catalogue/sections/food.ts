import { food as films } from '../films/food';
import type { Section } from '../model';
import { theLongTable } from '../series/theLongTable';
import { unchanged } from '../texts';

export const food = (): Omit<Section, 'name'> => ({
  title: unchanged('Food'),
  heroes: [{ item: theLongTable, callToAction: unchanged('Take a seat') }],
  rows: [
    { exid: 'food-films', name: unchanged('Main courses'), type: 'VOD_VIDEO', items: films },
    ...theLongTable.seasons.map(({ number, episodes }) => ({
      exid: `food-table-${number}`,
      name: unchanged(`${theLongTable.title}: ${number === 1 ? 'on the road' : 'by boat'}`),
      type: 'VOD_VIDEO' as const,
      items: episodes,
    })),
  ],
});
