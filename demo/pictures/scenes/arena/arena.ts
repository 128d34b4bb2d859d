import type { Place } from '../../place';
import { stage } from '../stage';
import { match } from './match';
import { ring } from './ring';

const concert = /\bmusic\b|concert|circus|\btune\b/i;
const fight = /\b(box|fight|bout|wrestl|judo|martial|combat)/i;

/** Draws a concert, a fight or a match, depending on the sport and the description of the title. */
export function arena(place: Place) {
  const { sport, subject } = place;
  if (concert.test(subject)) stage(place);
  else if (fight.test(sport || subject)) ring(place);
  else match(place);
}
