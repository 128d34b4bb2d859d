/*
 * Prepares a children's line-up of four short shows, a series and the films for kids. The shows
 * are mostly of 15 minutes, the smallest length that a slot can have. Control runs from top to
 * bottom once: first the shows become slots, then the array takes them up and converts the series
 * and the films.
 */
import { kids } from '../films/kids';
import { buttonAndMoss } from '../series/buttonAndMoss';
import { filmSlot, seriesSlot, showSlot } from './slots';

/**
 * The keys are full questions, so a label reads 'Why, Though?: Why Do Cats Purr?'. The colon is
 * added whatever the title ends with.
 */
const whyThough = showSlot({
  title: 'Why, Though?',
  genre: 'Kids',
  minutes: 15,
  art: { scene: 'space', light: 'day', lettering: 'sans' },
  episodes: {
    'Why Is the Sea Salty?': 'Professor Plum asks a fish. The fish asks a river.',
    'Why Do Cats Purr?': 'Four theories and one very warm jumper.',
    'Why Can’t I Tickle Myself?': 'Your brain has read the plan.',
    'Why Is It Bedtime?': 'Even sunflowers do it.',
  },
});

const cardboardCastle = showSlot({
  title: 'Cardboard Castle',
  genre: 'Kids',
  minutes: 30,
  art: { scene: 'studio', light: 'day', lettering: 'condensed' },
  episodes: {
    'The Drawbridge': 'Two teams, ninety boxes, and a moat that is really wet.',
    'The Rocket Kitchen': 'It needs to fly, and it needs to make toast.',
    'A Zoo for Socks': 'The giraffe is a knee-length one.',
    'The Longest Slide': 'It starts in the attic. Mum has been told.',
  },
});

const singItBackwards = showSlot({
  title: 'Sing It Backwards',
  genre: 'Kids',
  minutes: 15,
  art: { scene: 'stage', light: 'day', lettering: 'script' },
  episodes: {
    'Elttil Rats': 'The whole choir has to start at the end.',
    'The Hiccup Song': 'Once you have learned it you cannot stop.',
    'Drums for Spoons': 'Please return the spoons afterwards.',
  },
});

const bedtimeBoat = showSlot({
  title: 'The Bedtime Boat',
  genre: 'Kids',
  minutes: 15,
  art: { scene: 'sea', light: 'night', lettering: 'script' },
  episodes: {
    'The Whale’s Pillow': 'It is the size of a football pitch and still not quite right.',
    'Nine Sleepy Sheep': 'They have come aboard to be counted.',
    'The Harbour of Yawns': 'The captain whispers, and the anchor wears slippers.',
    'A Lamp for the Moon': 'She is afraid of the dark, too.',
  },
});

/**
 * The shows take 90 minutes, with whyThough counted twice: 15 + 30 + 15 + 15 + 15. Moving an entry
 * changes the order of the slots but not the total length.
 */
export const tumble = [
  seriesSlot(buttonAndMoss),
  whyThough,
  cardboardCastle,
  singItBackwards,
  filmSlot('Tumble at the Pictures', kids),
  bedtimeBoat,
  whyThough,
];
