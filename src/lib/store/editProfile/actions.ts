import { creators } from '../core/actions';
import type { ProfileFields } from '../userProfile/model';

const action = creators('EDIT PROFILE');
export const editProfileActions = {
  /**
   * Stores what the viewer has entered in the editor of a profile. Leave `id` out for a new profile.
   */
  setProfile: action<{ id?: string; profile: Partial<ProfileFields> }>('SET'),
  clearProfiles: action('CLEAR'),
};
