/*
 * Defines a running order of boxing and gym shows, in which the half-hour show fills two places.
 * Each episode is written as a title with its description.
 */
import { showSlot } from './slots';

/**
 * Keep `minutes` a multiple of 15, as here with 120, 30, 45 and 60. The guide calculates ids from
 * full quarters of an hour, and a start between them would give a fraction.
 */
const thornfieldRewind = showSlot({
  title: 'Thornfield Rewind',
  genre: 'Combat sports',
  minutes: 120,
  art: { scene: 'arena', light: 'night', lettering: 'condensed' },
  episodes: {
    'The Eleven-Second Title': 'Some of the crowd were still buying popcorn.',
    'Five Rounds in July': 'Forty degrees in the hall, and nobody took a step back.',
    'The Rematch': 'They had been friends for ten years. The first bell took care of that.',
    'Left-Handed': 'She broke the right in the second round and told nobody.',
  },
});

const taleOfTheTape = showSlot({
  title: 'Tale of the Tape',
  genre: 'Combat sports',
  minutes: 30,
  art: { scene: 'studio', light: 'dusk', lettering: 'condensed' },
  episodes: {
    Reach: 'Nine centimetres decide a career.',
    'The Southpaw Problem': 'Everything you have learned is now on the other side.',
    'Making Weight': 'Four days, two kilos and one lettuce.',
  },
});

const gymAtSix = showSlot({
  title: 'Gym at Six',
  genre: 'Documentary',
  minutes: 45,
  art: { scene: 'city', light: 'dawn', lettering: 'sans' },
  episodes: {
    'The Key under the Bucket':
      'Coach Amadi has opened this door every morning for thirty-three years.',
    'Saturday Class': 'Fourteen eight-year-olds learn how to fall.',
    'The Librarian': 'She is very quiet, and unbeaten.',
    'Last Bag Standing': 'The landlord wants flats. The gym wants one more winter.',
  },
});

const tenGreatRounds = showSlot({
  title: 'Ten Great Rounds',
  genre: 'Combat sports',
  minutes: 60,
  art: { scene: 'arena', light: 'storm', lettering: 'serif' },
  episodes: {
    'Off the Canvas': 'They were counted to nine. Then it became interesting.',
    'Ground Game': 'Ten lessons in patience, most of them upside down.',
    'The Last Minute': 'Sixty seconds that changed the judges’ minds.',
  },
});

/**
 * `taleOfTheTape` stands here twice as the same object, so the guide counts two uses. With three
 * broadcasts, the first pass shows numbers 0 and 1, the second 2 and 0, the third 1 and 2.
 */
export const corner = [thornfieldRewind, taleOfTheTape, gymAtSix, tenGreatRounds, taleOfTheTape];
