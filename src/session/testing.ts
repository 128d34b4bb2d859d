import { $tokens } from '../foundation/tokens';
import type { SessionState } from './authentication';

const claims = { LOGGED_IN: {}, LOGGED_OUT: undefined, GUEST: { gue: true } };

/** As if the set had such a session. */
export function pretendSession(state: SessionState) {
  $tokens.claims = claims[state];
}
