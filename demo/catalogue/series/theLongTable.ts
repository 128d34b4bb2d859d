import { unchanged } from '../texts';
import { seriesOf } from './seriesOf';

export const theLongTable = seriesOf({
  id: 207,
  title: 'The Long Table',
  description: unchanged(
    'Noor Haddix carries a twelve-metre table from village to village. Whoever sits down brings a dish and a story.',
  ),
  art: { scene: 'kitchen', light: 'dusk', lettering: 'script' },
  genres: ['Food', 'Travel'],
  rating: '0',
  minutes: 39,
  scenes: ['kitchen', 'village', 'sea', 'mountains', 'desert', 'city'],
  seasons: [
    {
      description: unchanged(
        'From the coast to the high pastures, in the order in which things ripen.',
      ),
      year: 2023,
      episodes: {
        'Anchovies and Apologies':
          'Two brothers share a boat and have not shared a meal since 2009.',
        'The Cheese That Walks Downhill': 'Sixty kilos each, and no brakes.',
        'A Wedding Without Onions': 'The bride’s grandmother has one condition.',
        Smoke: 'In Brannock the whole street eats what the chimney decides.',
        'The Widow’s Plum Cake': 'Four people know a quarter of the recipe each.',
        'Bread from a Hole in the Ground': 'The oven is a desert, and the timer is a song.',
        'Eel Night': 'It happens once a year, in the dark, and nobody wears good shoes.',
        'Forty at the Table': 'The last stop is Noor’s own street. Her mother has notes.',
      },
    },
    {
      description: unchanged('The table goes on a boat, and then on another boat.'),
      year: 2025,
      episodes: {
        'The Island of One Pot': 'Every family adds something, and nobody says what.',
        Pepper: 'Noor follows a single peppercorn back to the vine.',
        'The Noodle Puller of Pier Six':
          'He makes eight thousand strands from one piece of dough, with his eyes closed.',
        'Ration Day': 'A lighthouse crew cooks a feast from tins and one heroic cabbage.',
        'The Fishmongers’ Choir': 'They sing until the last crate is sold, then they fry it.',
        Sour: 'Three neighbours, three pickles, one fence.',
        'What the Divers Eat': 'They go down at dawn without air, and come up very hungry.',
        'The Table Comes Home': 'It is missing a leg and has gained two hundred names.',
      },
    },
  ],
});
