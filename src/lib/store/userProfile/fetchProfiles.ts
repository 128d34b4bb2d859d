import type { WithCallback } from '../core/actions';
import { getStore } from '../core/holder';
import { UserProfileActions } from './actions';

/** Requests the profiles of the account, and whether they are protected by a PIN. */
export function fetchProfiles(callback?: WithCallback['callback']) {
  getStore()?.dispatch(UserProfileActions.fetchProfileListRequest({ callback }));
}
