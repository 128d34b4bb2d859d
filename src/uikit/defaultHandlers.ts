import type { Handlers } from './PageManager';

const actions = ['favourite', 'play', 'purchase', 'restart', 'share', 'watchlist'];

/**
 * Default handlers of a page's actions, which only log them. The client replaces the handlers of the
 * actions that it supports.
 */
export const DEFAULT_HANDLERS: Handlers = new Map(
  actions.map((action) => [action, (data) => console.log('action handler: ', data)]),
);
