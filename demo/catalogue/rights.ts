import { harbourRugby } from './fixtures/leagues';
import type { Broadcaster } from './model';

export const broadcasters: Broadcaster[] = [
  { id: 1, title: 'Meridian Sport', art: { lettering: 'condensed' } },
  { id: 2, title: 'Lighthouse TV', art: { lettering: 'serif' } },
  { id: 3, title: 'Radio Corran' },
];

/** Competitions that this service may not show here, and who does instead. */
export const shownElsewhere = new Map([[harbourRugby.name, broadcasters]]);
