/*
 * Lists the films about food, which get their shared genre from the helper when the module loads.
 */
import { unchanged } from '../texts';
import { filmsOf } from './filmsOf';

/**
 * "Food" always comes first, even for "The Hundred-Year Broth", which names "Documentary" as well
 * and becomes "Food", "Documentary". Repeating "Food" among the further genres would list it
 * twice, as the helper doesn't remove duplicates. All ratings are 0, below both age limits. The
 * length matters for the guide: a programme that shows "The Salt Road" has to last at least 88
 * minutes. "Smoke and Honey" can't appear in a row chosen by tag, because it has none.
 */
export const food = filmsOf('Food', [
  {
    id: 1501,
    title: 'The Hundred-Year Broth',
    description: unchanged(
      'The pot has not gone cold since 1921. Its keeper is looking for an heir.',
    ),
    art: { scene: 'kitchen', light: 'night', lettering: 'serif' },
    genres: ['Documentary'],
    minutes: 74,
    year: 2024,
    rating: '0',
    tags: ['award-winner', 'true-story'],
  },
  {
    id: 1502,
    title: 'Smoke and Honey',
    description: unchanged('Three pitmasters, one forest, and a recipe that begins with the bees.'),
    art: { scene: 'forest', light: 'dawn', lettering: 'condensed' },
    minutes: 63,
    year: 2023,
    rating: '0',
  },
  {
    id: 1503,
    title: 'Bread Against the Clock',
    description: unchanged(
      'At four in the morning, six bakers fight for the only prize that their city cares about.',
    ),
    art: { scene: 'kitchen', light: 'dawn', lettering: 'sans' },
    minutes: 59,
    year: 2025,
    rating: '0',
    tags: ['after-dark'],
  },
  {
    id: 1504,
    title: 'The Salt Road',
    description: unchanged(
      'A chef walks four hundred kilometres from the sea to the snow and cooks whatever he is given.',
    ),
    art: { scene: 'road', light: 'dusk', lettering: 'serif' },
    genres: ['Travel'],
    minutes: 88,
    year: 2022,
    rating: '0',
    tags: ['journey'],
  },
  {
    id: 1505,
    title: 'The Dumpling Parliament',
    description: unchanged(
      'Nine grandmothers, nine recipes, one table. Nobody leaves until it is settled.',
    ),
    art: { scene: 'village', light: 'day', lettering: 'script' },
    genres: ['Comedy'],
    minutes: 71,
    year: 2024,
    rating: '0',
    tags: ['rainy-day'],
  },
]);
