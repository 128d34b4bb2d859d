/*
 * Lists the films for children, which get their shared genre from the helper when the module
 * loads.
 */
import { unchanged } from '../texts';
import { filmsOf } from './filmsOf';

/**
 * All ratings are 0, so the age limit doesn't hide any of these films from children's profiles; a
 * rating of 12 or more would. The scenes decide how well a row can be mixed. The three films with
 * the tag "bedtime" show space, mountains and space, so they keep the order 1701, 1703, 1705 when
 * they are mixed on their own. If the second one showed space too, no order could keep neighbours
 * from looking alike, and the mixing would fall back to the order of the ids.
 */
export const kids = filmsOf('Kids', [
  {
    id: 1701,
    title: 'Pip Folds the Moon',
    description: unchanged(
      'Pip makes a paper moon so bright that the real one comes down to look.',
    ),
    art: { scene: 'space', light: 'dusk', lettering: 'script' },
    genres: ['Animation'],
    minutes: 78,
    year: 2025,
    rating: '0',
    tags: ['bedtime'],
  },
  {
    id: 1702,
    title: 'Captain Turnip',
    description: unchanged('The vegetable patch needs a hero. It gets one with leaves.'),
    art: { scene: 'village', light: 'day', lettering: 'condensed' },
    genres: ['Animation', 'Comedy'],
    minutes: 74,
    year: 2024,
    rating: '0',
  },
  {
    id: 1703,
    title: 'The Dragon Who Was Afraid of Matches',
    description: unchanged(
      'Ember can fly, roar and count to a thousand. There is just one small thing.',
    ),
    art: { scene: 'mountains', light: 'dusk', lettering: 'serif' },
    genres: ['Animation'],
    minutes: 81,
    year: 2023,
    rating: '0',
    tags: ['bedtime'],
  },
  {
    id: 1704,
    title: 'Mila and the Leaky Submarine',
    description: unchanged(
      'It is built from two bathtubs, it drips, and it is exactly what the lost whale needs.',
    ),
    art: { scene: 'sea', light: 'neon', lettering: 'sans' },
    genres: ['Adventure'],
    minutes: 85,
    year: 2025,
    rating: '0',
  },
  {
    id: 1705,
    title: 'The Planet That Would Not Sleep',
    description: unchanged(
      'Everybody on Zoom is very, very tired. Somebody has to find the switch.',
    ),
    art: { scene: 'space', light: 'neon', lettering: 'condensed' },
    genres: ['Animation'],
    minutes: 69,
    year: 2022,
    rating: '0',
    tags: ['bedtime'],
  },
  {
    id: 1706,
    title: 'The Great Hedgehog Grand Prix',
    description: unchanged('Twelve hedgehogs, one hill, and a squirrel with a flag.'),
    art: { scene: 'road', light: 'dawn', lettering: 'sans' },
    genres: ['Animation', 'Sport'],
    minutes: 72,
    year: 2024,
    rating: '0',
  },
]);
