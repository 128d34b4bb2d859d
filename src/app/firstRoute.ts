import { $realm } from '../foundation/realm/service';
import { GuestAccessType } from '../foundation/realm/vocabulary';
import { $storage } from '../foundation/storage';
import { getActiveSceneName } from '../navigation/navigator';
import { STACK_NAMES } from '../navigation/routes';
import { $authentication, SessionState } from '../session/authentication';
import { isProfilesEnabled } from '../session/isProfilesEnabled';

export interface FirstRoute {
  target: string;
  /** Without a session the client goes there at once. */
  hasSession: boolean;
}

/** Where the client begins: by the stored session, and by what the realm lets guests do. */
export async function firstRoute(): Promise<FirstRoute | undefined> {
  if (getActiveSceneName() === STACK_NAMES.AppSwitcherInterstitial) return undefined;

  const isOpenToGuests = $realm.data.settings.fullGuestAccess === GuestAccessType.ALLOWED;
  const forGuests = isOpenToGuests ? STACK_NAMES.Main : STACK_NAMES.Guest;
  const { authToken } = await $storage.getTokens();
  if (!authToken) return { target: forGuests, hasSession: false };

  const { gue } = await $storage.getDecodedToken();
  $authentication.setSessionState(gue ? SessionState.GUEST : SessionState.LOGGED_IN);
  if (gue) return { target: forGuests, hasSession: true };
  return {
    target: isProfilesEnabled() ? STACK_NAMES.Profile : STACK_NAMES.Main,
    hasSession: true,
  };
}
