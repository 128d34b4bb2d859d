import { unchanged } from '../texts';
import { seriesOf } from './seriesOf';

export const theNightDesk = seriesOf({
  id: 203,
  title: 'The Night Desk',
  description: unchanged(
    'Between midnight and six, five tired journalists decide what the city will believe at breakfast.',
  ),
  art: { scene: 'studio', light: 'night', lettering: 'sans' },
  genres: ['Drama', 'Comedy'],
  rating: '12',
  minutes: 42,
  scenes: ['studio', 'city', 'road', 'arena'],
  seasons: [
    {
      description: unchanged(
        'A new editor, an old feud, and a coffee machine with a better memory than the archive.',
      ),
      year: 2024,
      episodes: {
        'Slow Night': 'Nothing has happened, and there are forty pages to fill.',
        'The Correction': 'A four-line apology turns into the best story of the year.',
        'Two Sources': 'One is drunk and the other is the mayor. Neither wants to go first.',
        'Weather Permitting':
          'The forecast is wrong, the front page is printed, and the river is rising.',
        Obituary:
          'They have to bury a star who is on the telephone, complaining about the photograph.',
        'Stop Press': 'At 5.40 the truth arrives. The lorries left at 5.30.',
      },
    },
    {
      description: unchanged(
        'The paper is sold overnight. The night desk finds out who bought it the old way.',
      ),
      year: 2025,
      episodes: {
        'Under New Management': 'The owner has never read a newspaper and has several ideas.',
        'The Crossword War': 'Someone hides a name in the grid, every night, across and down.',
        Anonymous: 'A leak from inside the building. There are five suspects and one photocopier.',
        'Late Edition':
          'A blackout leaves them with candles, a hand press, and the scoop of a lifetime.',
        'Off the Record': 'Ruth knows who did it. She promised not to.',
        Morning: 'For the first time the night desk sees the sun come up on its own front page.',
      },
    },
  ],
});
