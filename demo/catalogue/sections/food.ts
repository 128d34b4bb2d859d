/*
 * Builds the food page: one row of films, then one row for each season of the series that is also
 * the hero. The season rows are generated, so their number follows the data.
 */
import { food as films } from '../films/food';
import type { Section } from '../model';
import { theLongTable } from '../series/theLongTable';
import { texts, translated } from '../texts';

/**
 * Names the row of season 1.
 */
const onTheRoad = translated(
  'The Long Table: on the road',
  'The Long Table: unterwegs',
  'The Long Table sur la route',
  'The Long Table على الطريق',
  'The Long Table 陸の旅',
);
/**
 * Names the row of any season whose number is not 1; season 2 gets this name and the exid
 * "food-table-2".
 */
const byBoat = translated(
  'The Long Table: by boat',
  'The Long Table: per Boot',
  'The Long Table en bateau',
  'The Long Table بالقارب',
  'The Long Table 船の旅',
);

export const food = (): Omit<Section, 'name'> => ({
  title: texts.food,
  heroes: [
    {
      item: theLongTable,
      callToAction: translated(
        'Take a seat',
        'Setz dich dazu',
        'Passer à table',
        'تفضل بالجلوس',
        '席に着く',
      ),
    },
  ],
  rows: [
    {
      exid: 'food-films',
      name: translated(
        'Main courses',
        'Hauptgerichte',
        'Plats de résistance',
        'الأطباق الرئيسية',
        'メインディッシュ',
      ),
      type: 'VOD_VIDEO',
      items: films,
    },
    ...theLongTable.seasons.map(({ number, episodes }) => ({
      exid: `food-table-${number}`,
      name: number === 1 ? onTheRoad : byBoat,
      type: 'VOD_VIDEO' as const,
      items: episodes,
    })),
  ],
});
