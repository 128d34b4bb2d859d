/*
 * Lists two shows by hand, each with one episode.
 */
import type { Programme } from './model';

/**
 * Leaves out id, channel, start and end, which belong to a single broadcast and not to the show.
 */
type Show = Pick<Programme, 'title' | 'episode' | 'description' | 'genre' | 'art'>;

export const shows: Show[] = [
  {
    title: 'The Long Tide',
    episode: 'Salt and Iron',
    description: 'A harbour town wakes to a ship that nobody expected.',
    genre: 'Drama',
    art: { scene: 'sea', light: 'dawn' },
  },
  {
    title: 'Night Shift',
    episode: 'Platform Nine',
    description: 'The people who keep a city running while it sleeps.',
    genre: 'Documentary',
    art: { scene: 'city', light: 'night' },
  },
];
