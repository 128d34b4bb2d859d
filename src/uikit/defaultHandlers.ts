import type { Handlers } from './PageManager';

const actions = ['favourite', 'play', 'purchase', 'restart', 'share', 'watchlist'];

/** Who draws a page says what its actions do; until then they are only written down. */
export const DEFAULT_HANDLERS: Handlers = new Map(
  actions.map((action) => [action, (data) => console.log('action handler: ', data)]),
);
