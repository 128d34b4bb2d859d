import { creators } from '../core/actions';

/** The person whose account it is. */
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
  /** The session has ended: what belonged to its account is forgotten. */
  resetProfile: action('RESET_PROFILE'),
};
