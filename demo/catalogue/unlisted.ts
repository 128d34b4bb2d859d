import type { Video } from './model';
import { unchanged } from './texts';

/** Found by their ids alone: no row, list or search names them, since most browsers can't play them. */
export const unlisted: Video[] = [
  {
    kind: 'video',
    id: 2001,
    title: 'The Sealed Room',
    description: unchanged(
      'Four locks, four keys, and a film that only opens for those who have them.',
    ),
    art: { scene: 'city', light: 'night', lettering: 'condensed' },
    genres: ['Thriller'],
    minutes: 94,
    year: 2025,
    rating: '0',
    delivery: 'encrypted',
  },
  {
    kind: 'video',
    id: 2002,
    title: 'Harbour Radio',
    description: unchanged(
      'The morning programme for everybody at sea. There is nothing to look at.',
    ),
    art: { scene: 'sea', light: 'dawn', lettering: 'sans' },
    genres: ['Radio'],
    minutes: 45,
    year: 2025,
    rating: '0',
    delivery: 'sound',
  },
];
