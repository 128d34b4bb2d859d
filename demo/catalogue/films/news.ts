/*
 * Builds the list of news clips once, when the module loads, from eight entries that `filmsOf`
 * receives together with the group name. No entry sets `genres`, `tags` or `licenceId`. A clip
 * without `licenceId` counts as free in the model, and one without tags has nothing that a
 * playlist could ask for by tag. The descriptions exist in English only and go through
 * `unchanged`.
 */
import { unchanged } from '../texts';
import { filmsOf } from './filmsOf';

/**
 * The clips run from 4 to 11 minutes, far below the lower limit of the playlist "Done by Ten",
 * which takes films of more than 60 minutes. Ids follow the array here, 1901 to 1908, and have to
 * stay unique when a clip is added. `rating` is a string in the model, so '0' keeps its quotes.
 */
export const news = filmsOf('News', [
  {
    id: 1901,
    title: 'Port Sable Votes on Its Bridge',
    description: unchanged(
      'Toll, ferry or tunnel: three plans, one river, and a count that could take all night.',
    ),
    art: { scene: 'city', light: 'dusk', lettering: 'condensed' },
    minutes: 6,
    year: 2025,
    rating: '0',
  },
  {
    id: 1902,
    title: 'The Village That Bought Its Own Train',
    description: unchanged(
      'The line was due to close on Friday. By Thursday four hundred people owned a locomotive.',
    ),
    art: { scene: 'village', light: 'day', lettering: 'sans' },
    minutes: 8,
    year: 2025,
    rating: '0',
  },
  {
    id: 1903,
    title: 'Why Storms Have Names',
    description: unchanged('And what happens in the year when the alphabet runs out.'),
    art: { scene: 'sea', light: 'storm', lettering: 'sans' },
    minutes: 5,
    year: 2025,
    rating: '0',
  },
  {
    id: 1904,
    title: 'Inside the Seed Vault of Haldmoor',
    description: unchanged('A mountain, three steel doors, and nine hundred kinds of bean.'),
    art: { scene: 'mountains', light: 'day', lettering: 'condensed' },
    minutes: 11,
    year: 2025,
    rating: '0',
  },
  {
    id: 1905,
    title: 'The Robot That Sorts Your Glass',
    description: unchanged(
      'Forty bottles a second, and it still cannot tell green from brown at dusk.',
    ),
    art: { scene: 'studio', light: 'neon', lettering: 'condensed' },
    minutes: 7,
    year: 2025,
    rating: '0',
  },
  {
    id: 1906,
    title: 'A Telescope on the Far Side',
    description: unchanged(
      'No air, no light, no radio: the quietest place in reach gets its first tenant.',
    ),
    art: { scene: 'space', light: 'dawn', lettering: 'sans' },
    minutes: 9,
    year: 2025,
    rating: '0',
  },
  {
    id: 1907,
    title: 'The Price of a Loaf',
    description: unchanged('From field to shelf, who earns what on the bread in your kitchen.'),
    art: { scene: 'kitchen', light: 'day', lettering: 'condensed' },
    minutes: 6,
    year: 2025,
    rating: '0',
  },
  {
    id: 1908,
    title: 'Wolves on Line Seven',
    description: unchanged(
      'The tram stops for them now. The drivers have begun to give them names.',
    ),
    art: { scene: 'forest', light: 'dawn', lettering: 'sans' },
    minutes: 4,
    year: 2025,
    rating: '0',
  },
]);
