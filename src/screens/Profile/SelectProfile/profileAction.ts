import {
  type UserProfile,
  UserProfileCategory,
  UserProfileFlow,
  UserProfileType,
} from '../../../lib/store/userProfile/model';
import type { UserProfileState } from '../../../lib/store/userProfile/reducer';

interface Account extends Pick<UserProfileState, 'flow' | 'pin'> {
  isPinProtected: boolean;
  /** Whether a child's profile is active. */
  isKidsProfile: boolean;
}

/**
 * Returns what a press on a profile does: it opens the editor if the main profile is incomplete,
 * requests the PIN, or switches to the profile.
 */
export function getProfileAction(
  { type, category }: Pick<UserProfile, 'type' | 'category'>,
  { flow, pin, isPinProtected, isKidsProfile }: Account,
) {
  const isIncomplete =
    flow === UserProfileFlow.CREATE_PROFILE && category === UserProfileCategory.MAIN;
  // Open the editor if the main profile is incomplete. While a child's profile is active, profiles
  // can't be edited.
  if (isIncomplete && !isKidsProfile) return 'editor';
  const isProtected = isPinProtected && type !== UserProfileType.CHILD;
  // If a child's profile is active, request the PIN even if an adult has entered it before.
  return isProtected && (isKidsProfile || !pin) ? 'pin' : 'watch';
}
