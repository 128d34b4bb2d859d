import { creators } from '../core/actions';
import type { ProfileDraft } from '../userProfile/model';

const action = creators('EDIT PROFILE');
export const editProfileActions = {
  /** Keeps the whole draft; that of a new profile comes without an id. */
  setProfile: action<{ id?: string; profile: ProfileDraft }>('SET'),
  clearProfiles: action('CLEAR'),
};
