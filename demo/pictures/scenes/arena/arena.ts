import type { Place } from '../../place';
import { stage } from '../stage';
import { match } from './match';
import { ring } from './ring';

const concert = /\bmusic\b|concert|circus|\btune\b/i;
const fight = /\b(box|fight|bout|wrestl|judo|martial|combat)/i;

/** Whatever people fill the stands for. */
export function arena(place: Place) {
  const { sport, subject } = place;
  if (concert.test(subject)) stage(place);
  else if (fight.test(sport || subject)) ring(place);
  else match(place);
}
