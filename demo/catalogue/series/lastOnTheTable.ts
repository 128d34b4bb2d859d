import { unchanged } from '../texts';
import { seriesOf } from './seriesOf';

export const lastOnTheTable = seriesOf({
  id: 211,
  title: 'Last on the Table',
  description: unchanged(
    'Dunmarrow Wanderers have nine points, a leaking roof and cameras in the changing room. Eight games are left.',
  ),
  art: { scene: 'arena', light: 'storm', lettering: 'condensed' },
  genres: ['Sport', 'Documentary'],
  rating: '12',
  minutes: 46,
  scenes: ['arena', 'road', 'village', 'studio'],
  seasons: [
    {
      description: unchanged('One spring, one trapdoor, and a manager who also drives the bus.'),
      year: 2025,
      episodes: {
        'Nine Points': 'The new striker arrives with one boot.',
        'The Bus': 'Six hours to Ostervik, and the heating has two settings: off and sauna.',
        'Clean Sheet': 'A teenager goes in goal and does his homework at half-time.',
        'The Roof': 'It is raining on the physio.',
        'Derby Week':
          'Half the town is not speaking to the other half, and neither is the kit man.',
        'Injury Time': 'The captain has a secret, a scan and a decision.',
        Permutations: 'If they win, and two others draw, and a third loses by four, there is hope.',
        'The Last Saturday': 'Ninety minutes, and one radio for the whole stand.',
      },
    },
  ],
});
