import { withoutNulls } from '../../../foundation/withoutNulls';
import { merge } from '../core/merge';
import { UserProfileApi } from './api';
import type { ProfileFields, UserProfile } from './model';

/** Leaves out the preferences without a value. False is a value: it switches something off. */
export const withoutEmpty = <Preferences extends object>(preferences: Preferences) =>
  Object.fromEntries(
    Object.entries(preferences).filter(([, value]) => value !== '' && value !== null),
  ) as Preferences;

type Change = Partial<ProfileFields> & { id: string; session: number };

/**
 * Changes these fields of a profile alone. The service replaces the whole profile with what it is sent,
 * so the others are read from it first. Returns the changed profile.
 */
export async function changeProfile({ id, session, ...changes }: Change): Promise<UserProfile> {
  const profile = withoutNulls(await UserProfileApi.getProfile({ id, session }));
  if (profile?.profileId !== id) throw new Error('The service did not send the profile');
  const held = { ...profile, preferences: profile.preferences ?? {} };
  const { preferences, ...fields } = merge(held, changes);
  const changed = { ...fields, preferences: withoutEmpty(preferences) };
  await UserProfileApi.updateProfile({ ...changed, id, session });
  return changed;
}
