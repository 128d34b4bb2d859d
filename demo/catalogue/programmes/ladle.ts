/*
 * Combines three cookery shows with a series and a slot for food films. The shows are turned into
 * slots first, as constants, because two of them appear twice in the exported array. The series
 * and the films are needed once each, so their slots are created in place.
 */
import { food } from '../films/food';
import { theLongTable } from '../series/theLongTable';
import { filmSlot, seriesSlot, showSlot } from './slots';

const knifeSkills = showSlot({
  title: 'Knife Skills',
  genre: 'Food',
  minutes: 15,
  art: { scene: 'kitchen', light: 'day', lettering: 'condensed' },
  episodes: {
    'The Onion': 'No tears, no fingers lost, and forty seconds on the clock.',
    'The Whole Fish': 'Two cuts, one spoon, supper for six.',
    'Paper-Thin': 'If you can read the recipe through the radish, stop.',
    'The Pumpkin': 'It fights back. Bring a towel.',
  },
});

/**
 * All broadcasts of a show refer to this one art object, so changing it at run time would change
 * the picture of every episode.
 */
const onePotTwoChefs = showSlot({
  title: 'One Pot, Two Chefs',
  genre: 'Food',
  minutes: 45,
  art: { scene: 'kitchen', light: 'neon', lettering: 'sans' },
  episodes: {
    'Sea Against Mountain': 'She has brought mussels, he has brought cheese, and there is one lid.',
    'The In-Laws': 'A family recipe meets the other family.',
    'Too Much Chilli': 'The rule is that nobody may take anything out again.',
    'Student Budget': 'Two stars each, four coins, one ring that works.',
  },
});

const marketPrice = showSlot({
  title: 'Market Price',
  genre: 'Food',
  minutes: 30,
  art: { scene: 'village', light: 'dawn', lettering: 'serif' },
  episodes: {
    'Truffles Before Dawn': 'The dog is worth more than the car, and gets the front seat.',
    'The Last Lemon': 'Frost on the terraces sends the whole coast to one old tree.',
    Saffron: 'A hundred and fifty flowers for a gram, and it must be done by nine.',
    'Salt Butter': 'Two villages invented it. Please do not ask which was first.',
  },
});

/**
 * The shows account for 135 minutes (15 + 30 + 45 + 15 + 30). In the film slot, 'The Main Course'
 * is the title of every broadcast and the film's own title becomes the episode.
 */
export const ladle = [
  seriesSlot(theLongTable),
  knifeSkills,
  marketPrice,
  onePotTwoChefs,
  filmSlot('The Main Course', food),
  knifeSkills,
  marketPrice,
];
