import { $tokens } from '../foundation/tokens';
import type { SessionState } from './authentication';

const claims = { LOGGED_IN: {}, LOGGED_OUT: undefined, GUEST: { gue: true } };

/** Sets the claims of a session in this state. */
export function mockSession(state: SessionState) {
  $tokens.claims = claims[state];
}
