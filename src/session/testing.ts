import { $tokens } from '../foundation/tokens';
import type { SessionState } from './authentication';

const claims = { LOGGED_IN: {}, LOGGED_OUT: undefined, GUEST: { gue: true } };

/** Replaces the client's session with one in this state. */
export function mockSession(state: SessionState) {
  $tokens.claims = claims[state];
}
