import { on, reducerOf } from '../core/reducers';
import type { ProfileDraft } from '../userProfile/model';
import { editProfileActions } from './actions';

export type EditProfileState = Record<string, ProfileDraft | undefined>;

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

/** What the viewer has changed about a profile so far; without an id, about the new one. */
export const getProfileDraft = (
  { editProfile }: { editProfile?: EditProfileState },
  id = NEW_PROFILE,
): ProfileDraft | undefined => editProfile?.[id];
