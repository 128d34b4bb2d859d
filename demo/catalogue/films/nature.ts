/*
 * Builds the nature list once, when the module loads, by handing a group name and six film entries
 * to `filmsOf`. The entries are shorter than a full `Video`: none sets `kind`, and four leave out
 * `genres`. Each description is a single English text in `unchanged`, which takes one string where
 * `translated` takes one for each language.
 */
import { unchanged } from '../texts';
import { filmsOf } from './filmsOf';

/**
 * The array isn't sorted by id: 1404 stands before 1403, so an id can't be worked out from a
 * position. The tags 'award-winner', 'true-story' and 'journey' are also the strings that the
 * playlists pass to `filmsWithTag`, so a different spelling here would no longer equal them.
 */
export const nature = filmsOf('Nature', [
  {
    id: 1401,
    title: 'Kingdom of Kelp',
    description: unchanged(
      'Under the surf stands a forest that grows half a metre a day, and everything in it is hungry.',
    ),
    art: { scene: 'sea', light: 'day', lettering: 'condensed' },
    minutes: 58,
    year: 2025,
    rating: '0',
    tags: ['award-winner'],
  },
  {
    id: 1402,
    title: 'The Wolf Who Stayed',
    description: unchanged(
      'A lone wolf settles at the edge of a city. One ranger has a winter to keep it secret.',
    ),
    art: { scene: 'forest', light: 'dusk', lettering: 'serif' },
    genres: ['Documentary'],
    minutes: 86,
    year: 2024,
    rating: '6',
    tags: ['true-story'],
  },
  {
    id: 1404,
    title: 'Where the Sand Sings',
    description: unchanged('Beetles that drink fog, and foxes that can hear it coming.'),
    art: { scene: 'desert', light: 'dawn', lettering: 'script' },
    minutes: 52,
    year: 2022,
    rating: '0',
    tags: ['slow-burn'],
  },
  {
    id: 1403,
    title: 'Rain Country',
    description: unchanged(
      'In the wettest valley on Earth, everything that lives has learned to hold on.',
    ),
    art: { scene: 'forest', light: 'storm', lettering: 'sans' },
    minutes: 54,
    year: 2023,
    rating: '0',
  },
  {
    id: 1405,
    title: 'Ten Million Wings',
    description: unchanged(
      'The greatest migration that nobody sees takes place on a single night in October.',
    ),
    art: { scene: 'village', light: 'night', lettering: 'condensed' },
    minutes: 61,
    year: 2025,
    rating: '0',
    tags: ['journey'],
  },
  {
    id: 1406,
    title: 'An Island Is Born',
    description: unchanged(
      'New land rises off the coast of Corran. The first visitor arrives within the hour, and it is a spider.',
    ),
    art: { scene: 'mountains', light: 'neon', lettering: 'sans' },
    genres: ['Documentary'],
    minutes: 67,
    year: 2024,
    rating: '0',
    tags: ['true-story'],
  },
]);
