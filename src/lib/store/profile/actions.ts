import { creators } from '../core/actions';

/** The personal data of the account's owner. The profiles of its viewers are `UserProfile` objects. */
export interface AccountProfile {
  id: string;
  contactEmail: string;
  createdDate: number;
  name: { fullName: string; firstName?: string };
  preferredLocale: string;
}

const action = creators('Profile');
export const ProfileActions = {
  fetchProfileRequest: action('FETCH_REQUEST'),
  fetchProfileSuccess: action<AccountProfile>('FETCH_SUCCESS'),
  fetchProfileFailure: action('FETCH_FAILURE'),
  /**
   * Clears the personal data, preferences and watchlists of the account. This client doesn't dispatch
   * this action, because `SessionActions` clear these slices when the viewer changes.
   */
  resetProfile: action('RESET_PROFILE'),
};
