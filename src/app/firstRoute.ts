import { $realm } from '../foundation/realm/service';
import { GuestAccessType } from '../foundation/realm/vocabulary';
import { getActiveSceneName } from '../navigation/navigator';
import { STACK_NAMES, type StackName } from '../navigation/routes';
import { $authentication } from '../session/authentication';
import { isProfilesEnabled } from '../session/isProfilesEnabled';

export interface FirstRoute {
  target: StackName;
  /** Without a session the client goes there at once. */
  hasSession: boolean;
}

/** Where the client begins: by the stored session, and by what the realm lets guests do. */
export function firstRoute(): FirstRoute | undefined {
  if (getActiveSceneName() === STACK_NAMES.AppSwitcherInterstitial) return undefined;

  const isOpenToGuests = $realm.data.settings.fullGuestAccess === GuestAccessType.ALLOWED;
  const forGuests = isOpenToGuests ? STACK_NAMES.Main : STACK_NAMES.Guest;
  const hasSession = !$authentication.isLoggedOut;
  if (!$authentication.isLoggedIn) return { target: forGuests, hasSession };
  return { target: isProfilesEnabled() ? STACK_NAMES.Profile : STACK_NAMES.Main, hasSession };
}
