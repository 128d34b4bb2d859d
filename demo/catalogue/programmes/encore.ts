/*
 * Builds a line-up of music slots, with four shows written out here and one slot that draws on the
 * shared list of music films. All of it runs once, when the module loads: showSlot turns each map
 * of episode titles into broadcasts, and the exported array then sets the order of the slots. The
 * two shorter shows are created once and placed twice, so both positions hold the same object.
 */
import { music } from '../films/music';
import { filmSlot, showSlot } from './slots';

/**
 * The order of the keys is the order of the broadcasts, because showSlot reads them with
 * Object.entries. A key that is a plain whole number, such as '45', would jump ahead of the
 * others.
 */
const foundrySessions = showSlot({
  title: 'The Foundry Sessions',
  genre: 'Music',
  minutes: 60,
  art: { scene: 'stage', light: 'dusk', lettering: 'condensed' },
  episodes: {
    'Kestrel & Daughters': 'Three generations, five fiddles and one microphone.',
    'Odd Parade': 'The band played every note on things they had found in a skip.',
    'Tomas Vey': 'He lost his voice in March. This is the guitar record.',
    'Night Nurses': 'They finish their shift at ten and are on stage by eleven.',
    'The Corran Shanty Men': 'Nine voices, no instruments, a great deal of stamping.',
  },
});

const needleDrop = showSlot({
  title: 'Needle Drop',
  genre: 'Music',
  minutes: 30,
  art: { scene: 'studio', light: 'neon', lettering: 'sans' },
  episodes: {
    'The Wrong Speed': 'A slow ballad at forty-five turns becomes the hit of the summer.',
    'Side B': 'Six songs that nobody was meant to hear.',
    'Sleeve Notes': 'The woman who drew four hundred record covers picks her worst.',
    'Last Copy': 'Two collectors, one flea market, and a very scratched mambo.',
  },
});

const songOfTheHour = showSlot({
  title: 'Song of the Hour',
  genre: 'Music',
  minutes: 15,
  art: { scene: 'city', light: 'neon', lettering: 'script' },
  episodes: {
    'Rain in Nine Keys': 'One tune, taken apart and put back together before the kettle boils.',
    'The Longest Goodbye': 'Why the last chord takes forty seconds, and why it should.',
    'Four Notes': 'Everyone knows them. The man who wrote them did not get a penny.',
  },
});

const theLateOrchestra = showSlot({
  title: 'The Late Orchestra',
  genre: 'Classical',
  minutes: 90,
  art: { scene: 'stage', light: 'dusk', lettering: 'serif' },
  episodes: {
    'Sea Pictures in the Dry Dock': 'Eighty players, one hull, and an echo that joins in.',
    'Winter Serenades': 'The hall is unheated, so the strings play fast.',
    'A Symphony for Strangers': 'The players met this morning. The concert is tonight.',
  },
});

/**
 * The shows take 240 minutes (60 + 30 + 15 + 90 + 30 + 15). The film slot adds its longest film,
 * rounded up to a multiple of 15 minutes.
 */
export const encore = [
  foundrySessions,
  needleDrop,
  songOfTheHour,
  filmSlot('Encore in Concert', music),
  theLateOrchestra,
  needleDrop,
  songOfTheHour,
];
