import type { WithCallback } from '../core/actions';
import { getStore } from '../core/holder';
import { UserProfileActions } from './actions';

/** Asks who watches with the account, and whether a PIN protects them. */
export function fetchProfiles(callback?: WithCallback['callback']) {
  getStore()?.dispatch(UserProfileActions.fetchProfileListRequest({ callback }));
}
