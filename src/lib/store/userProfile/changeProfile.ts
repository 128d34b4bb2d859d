import { $tokens } from '../../../foundation/tokens';
import { withoutNulls } from '../../../foundation/withoutNulls';
import { merge } from '../core/merge';
import { storeChange } from '../core/recentChanges';
import { PROFILE_LIST, UserProfileApi } from './api';
import {
  type ProfileFields,
  type UserProfile,
  UserProfileCategory,
  UserProfileFlow,
} from './model';

/**
 * Removes preferences that are empty or null. False is kept, because it means that the viewer has
 * switched something off.
 */
export const withoutEmpty = <Preferences extends object>(preferences: Preferences) =>
  Object.fromEntries(
    Object.entries(preferences).filter(([, value]) => value !== '' && value !== null),
  ) as Preferences;

type Change = Partial<ProfileFields> & { id: string; session: number };

/**
 * Changes only the given fields of a profile and returns the whole profile. Requests the profile first,
 * because the service removes fields that aren't sent.
 */
export async function changeProfile({ id, session, ...changes }: Change): Promise<UserProfile> {
  const profile = withoutNulls(await UserProfileApi.getProfile({ id, session }));
  if (profile?.profileId !== id) throw new Error('The service did not send the profile');
  const current = { ...profile, preferences: profile.preferences ?? {} };
  const { preferences, ...fields } = merge(current, changes);
  const changed = { ...fields, preferences: withoutEmpty(preferences) };
  await UserProfileApi.updateProfile({ ...changed, id, session });
  storeChange(profile, changes);
  // Once the main profile is saved, the service no longer requires the viewer to complete it.
  if (profile.category === UserProfileCategory.MAIN && session === $tokens.session) {
    const { CREATE_PROFILE, NONE } = UserProfileFlow;
    const options = { key: PROFILE_LIST, isLasting: true };
    storeChange({ flow: CREATE_PROFILE }, { flow: NONE }, options);
  }
  return changed;
}
