import { on, reducerOf } from '../core/reducers';
import type { ProfileFields } from '../userProfile/model';
import { editProfileActions } from './actions';

export type EditProfileState = Record<string, Partial<ProfileFields> | undefined>;

/** Key for the draft of a new profile, which has no id yet. */
const NEW_PROFILE = 'new';

export const editProfileReducer = reducerOf<EditProfileState>(
  {},
  on(editProfileActions.setProfile, (drafts, { id = NEW_PROFILE, profile }) => ({
    ...drafts,
    [id]: { ...profile },
  })),
  on(editProfileActions.clearProfiles, () => ({})),
);

/**
 * Returns what the viewer has entered in the editor of a profile so far. Leave `id` out for a new
 * profile.
 */
export const getProfileDraft = (
  { editProfile }: { editProfile?: EditProfileState },
  id = NEW_PROFILE,
): Partial<ProfileFields> | undefined => editProfile?.[id];
