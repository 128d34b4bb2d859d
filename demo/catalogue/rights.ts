import { harbourRugby } from './fixtures/leagues';

/** Competitions that this service may not show here, and who does instead. */
export const shownElsewhere = new Map([[harbourRugby.name, ['Meridian Sport', 'Lighthouse TV']]]);
