/*
 * Creates a sports line-up from four shows, a series and the shared list of sport films. Every
 * slot appears once, so each show could be written straight into the array; the constants keep the
 * running order readable at the end.
 */
import { sport } from '../films/sport';
import { lastOnTheTable } from '../series/lastOnTheTable';
import { filmSlot, seriesSlot, showSlot } from './slots';

/**
 * 105 minutes is allowed because it is 7 × 15. A round 100 would break the rule for slot lengths,
 * and nothing in showSlot would correct it.
 */
const crownLeagueReplay = showSlot({
  title: 'Crown League Replay',
  genre: 'Football',
  minutes: 105,
  art: { scene: 'arena', light: 'day', lettering: 'condensed' },
  episodes: {
    'The Seven-Goal Fog': 'Sorrel Bay and Haldmoor could not see the ball. It did not stop them.',
    'Mariners at Midnight':
      'Floodlight failure, a four-hour delay, and a winner with the last kick.',
    'The Postponed Final':
      'They played it on a Tuesday, in the snow, with an orange ball and no feeling in their toes.',
    'Ten Men, One Dog': 'Ostervik lost a defender and gained a spaniel.',
  },
});

/**
 * The live flag applies to the whole show. To make only some of the episodes live, they would have
 * to move to a show of their own.
 */
const theBackFour = showSlot({
  title: 'The Back Four',
  genre: 'Football',
  minutes: 45,
  isLive: true,
  art: { scene: 'studio', light: 'neon', lettering: 'condensed' },
  episodes: {
    'Was It Over the Line?': 'Four old defenders watch one goal eleven times.',
    'Transfer Tea': 'Who is going where, who says so, and what he had been drinking.',
    'The Referee’s Chair':
      'She has sent off two of the panel. Tonight she is sitting next to them.',
  },
});

const lowerLeagues = showSlot({
  title: 'Lower Leagues, Higher Hopes',
  genre: 'Football',
  minutes: 30,
  art: { scene: 'village', light: 'storm', lettering: 'sans' },
  episodes: {
    'The Slope': 'Lower Wick play downhill in the second half. It is all they have.',
    'The Tea Lady’s Formation': 'She suggested three at the back. They are unbeaten since.',
    'One Floodlight': 'The left wing is a matter of trust.',
  },
});

const courtside = showSlot({
  title: 'Skyline Courtside',
  genre: 'Basketball',
  minutes: 120,
  art: { scene: 'arena', light: 'neon', lettering: 'sans' },
  episodes: {
    'Triple Overtime': 'Brannock ran out of players before they ran out of time.',
    'The Half-Court Wedding': 'He had promised to propose if it went in.',
    'Nineteen Down': 'With six minutes left the arena had begun to empty. Ask anyone who stayed.',
  },
});

/**
 * The shows fill 300 minutes: 105 + 45 + 30 + 120. The film list must not be empty, because the
 * slot's length is taken from the longest film and Math.max without arguments returns -Infinity.
 */
export const touchline = [
  crownLeagueReplay,
  theBackFour,
  seriesSlot(lastOnTheTable),
  lowerLeagues,
  courtside,
  filmSlot('Long Read', sport),
];
