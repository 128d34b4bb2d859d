import { food as films } from '../films/food';
import type { Section } from '../model';
import { theLongTable } from '../series/theLongTable';

export const food = (): Omit<Section, 'name'> => ({
  title: 'Food',
  heroes: [{ item: theLongTable, callToAction: 'Take a seat' }],
  rows: [
    { exid: 'food-films', name: 'Main courses', type: 'VOD_VIDEO', items: films },
    ...theLongTable.seasons.map(({ number, episodes }) => ({
      exid: `food-table-${number}`,
      name: `${theLongTable.title}: ${number === 1 ? 'on the road' : 'by boat'}`,
      type: 'VOD_VIDEO' as const,
      items: episodes,
    })),
  ],
});
