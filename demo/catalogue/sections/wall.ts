import { films, mixGenres } from '../films/films';
import type { Row, Section } from '../model';
import { unchanged } from '../texts';

const ROWS = 100;
const CARDS = 50;

const titles = mixGenres(films);

function row(_: unknown, index: number): Row {
  const first = (index * 7) % titles.length;
  return {
    exid: `wall-${index + 1}`,
    name: unchanged(`Row ${index + 1}`),
    type: 'VOD_VIDEO',
    items: [...titles.slice(first), ...titles.slice(0, first)].slice(0, CARDS),
  };
}

/**
 * A very large page that `npm run bench` uses to measure the client's speed. No menu or card opens it.
 */
export const wall = (): Omit<Section, 'name'> => ({
  title: unchanged('Wall'),
  heroes: [],
  rows: Array.from({ length: ROWS }, row),
});
