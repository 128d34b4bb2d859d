/*
 * Lists the concerts and the films about music, which get their shared genre from the helper when
 * the module loads.
 */
import { unchanged } from '../texts';
import { filmsOf } from './filmsOf';

/**
 * "Concert" is a further genre here, so a concert film still has "Music" first. The farewell of
 * The Velvet Static has the rating 12 and is hidden from children's profiles, because the limit
 * itself counts as too old; "Laundrette Sound System" with 6 is not. A rating also affects
 * channels: one that broadcasts the farewell as a recording gets a minimum age of at least 12 for
 * its whole programme.
 */
export const music = filmsOf('Music', [
  {
    id: 1601,
    title: 'Ilva Moreau: One Night at the Foundry',
    description: unchanged(
      'Two thousand people, one piano, and the song that she swore she would never play again.',
    ),
    art: { scene: 'stage', light: 'neon', lettering: 'script' },
    genres: ['Concert'],
    minutes: 96,
    year: 2025,
    rating: '0',
    tags: ['after-dark'],
  },
  {
    id: 1602,
    title: 'Brass on the River',
    description: unchanged(
      'One barge, fourteen trumpets, and every town along the water on its feet.',
    ),
    art: { scene: 'sea', light: 'dusk', lettering: 'condensed' },
    genres: ['Concert'],
    minutes: 68,
    year: 2023,
    rating: '0',
    tags: ['journey'],
  },
  {
    id: 1603,
    title: 'The Velvet Static: Farewell, Probably',
    description: unchanged('They have not spoken since 1998. Tonight they have to tune.'),
    art: { scene: 'arena', light: 'neon', lettering: 'sans' },
    genres: ['Concert', 'Documentary'],
    minutes: 112,
    year: 2024,
    rating: '12',
  },
  {
    id: 1604,
    title: 'Cello for a Glacier',
    description: unchanged(
      'A soloist plays to a wall of ice for nine days. On the tenth it answers.',
    ),
    art: { scene: 'mountains', light: 'dawn', lettering: 'script' },
    genres: ['Documentary'],
    minutes: 73,
    year: 2022,
    rating: '0',
    tags: ['slow-burn', 'true-story'],
  },
  {
    id: 1605,
    title: 'Laundrette Sound System',
    description: unchanged(
      'How eleven washing machines and a borrowed amplifier became the loudest room in Port Sable.',
    ),
    art: { scene: 'city', light: 'night', lettering: 'condensed' },
    genres: ['Documentary'],
    minutes: 82,
    year: 2025,
    rating: '6',
    tags: ['true-story'],
  },
]);
