import { creators } from '../core/actions';
import type { ProfileFields } from '../userProfile/model';

const action = creators('EDIT PROFILE');
export const editProfileActions = {
  /** Replaces what the viewer has chosen for a profile; a new one has no id. */
  setProfile: action<{ id?: string; profile: Partial<ProfileFields> }>('SET'),
  clearProfiles: action('CLEAR'),
};
