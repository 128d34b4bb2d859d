import { harbourRugby } from './fixtures/leagues';
import type { Broadcaster } from './model';

export const broadcasters: Broadcaster[] = [
  { id: 1, title: 'Meridian Sport', art: { lettering: 'condensed' } },
  { id: 2, title: 'Lighthouse TV', art: { lettering: 'serif' } },
  { id: 3, title: 'Radio Corran' },
];

/**
 * The broadcasters that show a competition because this service isn't allowed to, by the competition's
 * name.
 */
export const broadcastersByCompetition = new Map([[harbourRugby.name, broadcasters]]);
