/*
 * Builds the sport list once, when the module loads, from five entries that `filmsOf` receives
 * with the group name. One of them requires a plan, and its id is read from `plans` instead of
 * being repeated as a number, so the two can't drift apart.
 */
import { plans } from '../plans';
import { unchanged } from '../texts';
import { filmsOf } from './filmsOf';

/**
 * Each entry names its own genres with 'Documentary' first, because the first genre is the main
 * one. Film 1802 gets `licenceId` 32 from the Arena plan; plans 34 and 35 list 32 in `includes`,
 * so they unlock it as well. Lengths matter to the playlist limit of 90 minutes: 83 fits, 91
 * doesn't.
 */
export const sport = filmsOf('Sport', [
  {
    id: 1801,
    title: 'The Season We Lost Every Game',
    description: unchanged(
      'One club, a goalkeeper of forty-six, and the happiest stand in the league.',
    ),
    art: { scene: 'arena', light: 'day', lettering: 'serif' },
    genres: ['Documentary', 'Comedy'],
    minutes: 91,
    year: 2024,
    rating: '0',
    tags: ['true-story'],
  },
  {
    id: 1803,
    title: 'A Hundred Miles Before Breakfast',
    description: unchanged('She runs through the karst by night, on a map that she drew herself.'),
    art: { scene: 'mountains', light: 'night', lettering: 'sans' },
    genres: ['Documentary'],
    minutes: 76,
    year: 2023,
    rating: '0',
    tags: ['journey'],
  },
  {
    id: 1802,
    title: 'Ninety-Nine and Nil',
    description: unchanged(
      'Rosa Quill has never lost a fight. The hundredth is against the man who taught her.',
    ),
    art: { scene: 'arena', light: 'night', lettering: 'condensed' },
    genres: ['Documentary'],
    minutes: 98,
    year: 2025,
    rating: '12',
    licenceId: plans.arena.id,
    tags: ['award-winner', 'true-story', 'boxing'],
  },
  {
    id: 1804,
    title: 'Half a Wheel',
    description: unchanged(
      'Two sprinters, one bend, and a rivalry that is measured in thousandths of a second.',
    ),
    art: { scene: 'road', light: 'day', lettering: 'condensed' },
    genres: ['Documentary'],
    minutes: 83,
    year: 2022,
    rating: '0',
  },
  {
    id: 1805,
    title: 'When the Lake Freezes',
    description: unchanged(
      'For eight weeks a year, a village of two hundred has the best hockey team in the country.',
    ),
    art: { scene: 'village', light: 'dawn', lettering: 'serif' },
    genres: ['Documentary'],
    minutes: 79,
    year: 2024,
    rating: '0',
    tags: ['rainy-day', 'true-story'],
  },
]);
