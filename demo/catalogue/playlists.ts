import { films, mixed, tagged } from './films/films';
import { food } from './films/food';
import type { Playlist } from './model';
import { buttonAndMoss } from './series/buttonAndMoss';
import { fiveMinuteAtlas } from './series/fiveMinuteAtlas';
import { series } from './series/series';
import { theLongTable } from './series/theLongTable';
import { unchanged } from './texts';

const episodesOf = (...some: typeof series) =>
  some.flatMap(({ seasons }) => seasons.flatMap(({ episodes }) => episodes));

export const playlists: Playlist[] = [
  {
    kind: 'playlist',
    id: 501,
    title: 'After Dark',
    description: unchanged(
      'For the hours when the street is quiet and you have just heard something.',
    ),
    art: { scene: 'city', light: 'night', lettering: 'condensed' },
    videos: tagged('after-dark'),
  },
  {
    kind: 'playlist',
    id: 502,
    title: 'Rain on the Window',
    description: unchanged(
      'Warm films for wet Sundays. Bring a blanket and somebody to argue with about the ending.',
    ),
    art: { scene: 'village', light: 'storm', lettering: 'script' },
    videos: tagged('rainy-day'),
  },
  {
    kind: 'playlist',
    id: 503,
    title: 'Start Here',
    description: unchanged(
      'The first episode of everything. One of them will cost you the weekend.',
    ),
    art: { scene: 'studio', light: 'neon', lettering: 'sans' },
    videos: series.flatMap(({ seasons }) => seasons[0]?.episodes[0] ?? []),
  },
  {
    kind: 'playlist',
    id: 504,
    title: 'Around the World in an Evening',
    description: unchanged(
      'Sixty films of five minutes each, from a grass bridge to a pink lake. No luggage.',
    ),
    art: { scene: 'road', light: 'dawn', lettering: 'serif' },
    videos: episodesOf(fiveMinuteAtlas).slice(0, 60),
  },
  {
    kind: 'playlist',
    id: 505,
    title: 'Are We There Yet?',
    description: unchanged(
      'Lorries, mules, camper vans and a night train: stories that refuse to sit still.',
    ),
    art: { scene: 'desert', light: 'dusk', lettering: 'condensed' },
    videos: tagged('journey'),
  },
  {
    kind: 'playlist',
    id: 506,
    title: 'It Really Happened',
    description: unchanged('We checked. Twice.'),
    art: { scene: 'sea', light: 'day', lettering: 'sans' },
    videos: tagged('true-story'),
  },
  {
    kind: 'playlist',
    id: 507,
    title: 'The Prize Shelf',
    description: unchanged('Films that came home from the festivals with something heavy.'),
    art: { scene: 'stage', light: 'dusk', lettering: 'serif' },
    videos: tagged('award-winner'),
  },
  {
    kind: 'playlist',
    id: 508,
    title: 'One More, Then Bed',
    description: unchanged('Stories that get quieter towards the end.'),
    art: { scene: 'space', light: 'night', lettering: 'script' },
    videos: [...tagged('bedtime'), ...episodesOf(buttonAndMoss)],
  },
  {
    kind: 'playlist',
    id: 509,
    title: 'Done by Ten',
    description: unchanged(
      'Good films that end before you do. None is longer than ninety minutes.',
    ),
    art: { scene: 'mountains', light: 'dusk', lettering: 'sans' },
    videos: mixed(films.filter(({ minutes }) => minutes > 60 && minutes <= 90)),
  },
  {
    kind: 'playlist',
    id: 510,
    title: 'Do Not Watch Hungry',
    description: unchanged('Broth, dumplings, plum cake and forty people at one table.'),
    art: { scene: 'kitchen', light: 'day', lettering: 'script' },
    videos: [...food, ...episodesOf(theLongTable)],
  },
];
