import { on, reducerOf } from '../core/reducers';
import type { ProfileFields } from '../userProfile/model';
import { editProfileActions } from './actions';

export type EditProfileState = Record<string, Partial<ProfileFields> | undefined>;

/** Stands in for the id that a new profile does not have. */
const NEW_PROFILE = 'new';

export const editProfileReducer = reducerOf<EditProfileState>(
  {},
  on(editProfileActions.setProfile, (drafts, { id = NEW_PROFILE, profile }) => ({
    ...drafts,
    [id]: { ...profile },
  })),
  on(editProfileActions.clearProfiles, () => ({})),
);

/** Returns what the viewer has chosen for a profile so far; without an id, for the new one. */
export const getProfileDraft = (
  { editProfile }: { editProfile?: EditProfileState },
  id = NEW_PROFILE,
): Partial<ProfileFields> | undefined => editProfile?.[id];
