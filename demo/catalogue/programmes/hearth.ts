/*
 * Defines five shows about homes, gardens, crafts and slow journeys, and puts them in their
 * running order. There are no films or series here, so the minutes in the definitions give the
 * full length of the line-up. Each show becomes one slot whose broadcasts share its title, genre
 * and art and differ only in episode and description.
 */
import { showSlot } from './slots';

/**
 * The show's title goes in front of each key, so viewers get 'The Leaning House: Roof Off'. Don't
 * repeat the title in the keys.
 */
const theLeaningHouse = showSlot({
  title: 'The Leaning House',
  genre: 'Home',
  minutes: 60,
  art: { scene: 'village', light: 'dusk', lettering: 'serif' },
  episodes: {
    'Four Degrees to the Left':
      'Sam and Idris bought it on a Friday. The marbles roll by themselves.',
    'The Wall Behind the Wall': 'There is a third wall, and somebody has painted it beautifully.',
    'Two Builders, One Bathroom': 'They agree on the tiles and on nothing else.',
    'Roof Off': 'It has not rained for a month. They have just checked the forecast.',
  },
});

const sixSquareMetres = showSlot({
  title: 'Six Square Metres',
  genre: 'Garden',
  minutes: 30,
  art: { scene: 'city', light: 'day', lettering: 'script' },
  episodes: {
    'The Balcony Vineyard': 'It yields eleven bottles, or possibly nine.',
    'A Jungle in the Stairwell': 'The neighbours have started to bring watering cans.',
    'Potatoes in a Piano': 'The bass end is doing especially well.',
    'The Fire Escape': 'It must stay clear. The beans have been told.',
  },
});

/**
 * The apostrophe in the first key is the curly one, which doesn't end a string in single quotes. A
 * straight one would have to be escaped.
 */
const mended = showSlot({
  title: 'Mended',
  genre: 'Craft',
  minutes: 45,
  art: { scene: 'studio', light: 'dawn', lettering: 'script' },
  episodes: {
    'Grandfather’s Accordion': 'It breathes out perfectly. Breathing in takes a week.',
    'The Bear with One Ear': 'The owner is seventy-one and would like to stay in the room.',
    'A Plate in Nineteen Pieces': 'One of them is still under the cooker.',
    'The Rocking Horse': 'It has carried five generations and, once, a goat.',
  },
});

const theKnittingTrain = showSlot({
  title: 'The Knitting Train',
  genre: 'Slow television',
  minutes: 120,
  art: { scene: 'road', light: 'dusk', lettering: 'sans' },
  episodes: {
    'Coast Line': 'Two hours of sea on the left and one very long scarf on the right.',
    'Over the Pass': 'Snow outside, cables inside.',
    'The Branch Line': 'Nine stations, two sleeves.',
  },
});

const aFireUninterrupted = showSlot({
  title: 'A Fire, Uninterrupted',
  genre: 'Slow television',
  minutes: 90,
  art: { scene: 'mountains', light: 'dusk', lettering: 'serif' },
  episodes: {
    Birch: 'Bright, quick and good company.',
    Apple: 'It burns slowly and smells of October.',
    Driftwood: 'Salt turns the flames green, and no one will interrupt you.',
  },
});

/**
 * The total is 375 minutes: 60 + 30 + 45 + 120 + 30 + 90. A change to the length of
 * sixSquareMetres counts twice.
 */
export const hearth = [
  theLeaningHouse,
  sixSquareMetres,
  mended,
  theKnittingTrain,
  sixSquareMetres,
  aFireUninterrupted,
];
