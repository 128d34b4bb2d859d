import type { Channel, Playlist, Series, Video } from './model';

export const films: Video[] = [
  {
    kind: 'video',
    id: 1001,
    title: 'The Long Tide',
    description: 'A harbour town wakes to a ship that nobody expected.',
    art: { scene: 'sea', light: 'dawn', lettering: 'serif' },
    minutes: 112,
    year: 2025,
    genres: ['Drama'],
    rating: '12',
  },
  {
    kind: 'video',
    id: 1002,
    title: 'Ridge Runners',
    description: 'Four climbers, one storm, and a radio that only sends.',
    art: { scene: 'mountains', light: 'storm', lettering: 'condensed' },
    minutes: 97,
    year: 2024,
    genres: ['Adventure'],
    rating: '12',
  },
];

export const series: Series[] = [];

export const playlists: Playlist[] = [];

export const channels: Channel[] = [];
