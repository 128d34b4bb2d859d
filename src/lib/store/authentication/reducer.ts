import { on, reducerOf } from '../core/reducers';
import { SessionActions } from '../core/session';
import type { AuthenticationState } from './model';

export const authenticationReducer = reducerOf<AuthenticationState>(
  {},
  ...Object.values(SessionActions).map((changed) =>
    on(changed, (state: AuthenticationState, user) => ({ ...state, session: { user } })),
  ),
);
