/*
 * Lists the documentaries and passes them through the helper that marks them as videos and puts
 * their shared genre first. The ids have to be unique among all videos, not just here, because one
 * index holds all of them and a later duplicate would replace an earlier one. Their last two
 * digits also matter: rows that mix genres are sorted by them, so 1301 comes before 1502.
 */
import { unchanged } from '../texts';
import { filmsOf } from './filmsOf';

/**
 * A film names only its further genres: "Lantern Street" ends up with "Documentary" and "Food", in
 * this order. The rating is the minimum age as a string. "A Thousand Keys" has 12, which reaches
 * the limit for children's profiles, while "The Station That Counts" stays below it with 6. "Made
 * of Mud" has no tags, so no row that is chosen by tag contains it.
 */
export const documentaries = filmsOf('Documentary', [
  {
    id: 1301,
    title: 'The Bridge Painters',
    description: unchanged(
      'It takes eleven years to paint the Tamsin Bridge from end to end. Then they begin again.',
    ),
    art: { scene: 'city', light: 'dawn', lettering: 'condensed' },
    minutes: 84,
    year: 2024,
    rating: '0',
    tags: ['award-winner', 'true-story'],
  },
  {
    id: 1302,
    title: 'One Baker at Forty Below',
    description: unchanged(
      'A year with the doctors, the drivers and the single oven that keep an Arctic town alive.',
    ),
    art: { scene: 'village', light: 'night', lettering: 'sans' },
    minutes: 92,
    year: 2023,
    rating: '0',
    tags: ['true-story'],
  },
  {
    id: 1303,
    title: 'The Station That Counts',
    description: unchanged(
      'Since 1974 a voice on the short wave has counted to ninety. Listeners on four continents want to know why.',
    ),
    art: { scene: 'studio', light: 'neon', lettering: 'condensed' },
    minutes: 97,
    year: 2025,
    rating: '6',
    tags: ['after-dark', 'true-story'],
  },
  {
    id: 1304,
    title: 'The Last Lighthouse Family',
    description: unchanged(
      'When the lamp goes automatic, the Brandts have ninety days to leave their rock.',
    ),
    art: { scene: 'sea', light: 'dusk', lettering: 'serif' },
    minutes: 78,
    year: 2022,
    rating: '0',
    tags: ['slow-burn', 'true-story'],
  },
  {
    id: 1305,
    title: 'Lantern Street',
    description: unchanged(
      'From the first flame to the last broom: twelve hours between the stalls of a night market.',
    ),
    art: { scene: 'city', light: 'neon', lettering: 'script' },
    genres: ['Food'],
    minutes: 72,
    year: 2024,
    rating: '0',
    tags: ['after-dark'],
  },
  {
    id: 1306,
    title: 'Made of Mud',
    description: unchanged(
      'An architect builds a school that the rain will wash away, on purpose.',
    ),
    art: { scene: 'desert', light: 'day', lettering: 'sans' },
    minutes: 81,
    year: 2021,
    rating: '0',
  },
  {
    id: 1307,
    title: 'Sun for Ostervik',
    description: unchanged(
      'Five months a year no light reaches the town square. Then the plumber orders a mirror.',
    ),
    art: { scene: 'mountains', light: 'day', lettering: 'serif' },
    minutes: 76,
    year: 2023,
    rating: '0',
    tags: ['award-winner'],
  },
  {
    id: 1308,
    title: 'The Typewriter Doctor',
    description: unchanged(
      'He has outlived every factory that made them, and his waiting list is two years long.',
    ),
    art: { scene: 'studio', light: 'dawn', lettering: 'serif' },
    minutes: 69,
    year: 2020,
    rating: '0',
    tags: ['rainy-day'],
  },
  {
    id: 1309,
    title: 'A Thousand Keys',
    description: unchanged('One locksmith, one closed asylum, and the lives behind every door.'),
    art: { scene: 'forest', light: 'night', lettering: 'condensed' },
    minutes: 94,
    year: 2024,
    rating: '12',
    tags: ['after-dark', 'slow-burn'],
  },
]);
