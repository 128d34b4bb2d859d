import {
  type UserProfile,
  UserProfileCategory,
  UserProfileFlow,
  UserProfileType,
} from '../../../lib/store/userProfile/model';
import type { UserProfileState } from '../../../lib/store/userProfile/reducer';

interface Account extends Pick<UserProfileState, 'flow' | 'pin'> {
  isPinProtected: boolean;
  /** Whether a child is watching now. */
  isKidsProfile: boolean;
}

/** What a press on a face leads to. */
export function wayInto(
  { type, category }: Pick<UserProfile, 'type' | 'category'>,
  { flow, pin, isPinProtected, isKidsProfile }: Account,
) {
  const isToComplete =
    flow === UserProfileFlow.CREATE_PROFILE && category === UserProfileCategory.MAIN;
  // A child who is watching changes nobody, but the adult beside them still gets in.
  if (isToComplete && !isKidsProfile) return 'editor';
  const isClosed = isPinProtected && type !== UserProfileType.CHILD;
  // The PIN that an adult gave before does not open the door for a child.
  return isClosed && (isKidsProfile || !pin) ? 'pin' : 'watch';
}
