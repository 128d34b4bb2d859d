import type { SceneContext } from '../../scenery';
import { stage } from '../stage';
import { match } from './match';
import { ring } from './ring';

const concert = /\bmusic\b|concert|circus|\btune\b/i;
const fight = /\b(box|fight|bout|wrestl|judo|martial|combat)/i;

/** Draws a concert, a fight or a match, depending on the sport and the description of the title. */
export function arena(context: SceneContext) {
  const { sport, subject } = context;
  if (concert.test(subject)) stage(context);
  else if (fight.test(sport || subject)) ring(context);
  else match(context);
}
