import {
  type UserProfile,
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
export function wayInto({ type }: Pick<UserProfile, 'type'>, account: Account) {
  const { flow, pin, isPinProtected, isKidsProfile } = account;
  if (flow === UserProfileFlow.CREATE_PROFILE) return 'editor';
  const isClosed = isPinProtected && type !== UserProfileType.CHILD;
  // The PIN that an adult gave before does not open the door for a child.
  return isClosed && (isKidsProfile || !pin) ? 'pin' : 'watch';
}
