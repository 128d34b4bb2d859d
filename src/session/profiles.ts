import { type Failure, isRejection } from '../lib/store/core/failures';
import { getState, getStore } from '../lib/store/core/holder';
import { UserProfileActions } from '../lib/store/userProfile/actions';
import { UserProfileApi } from '../lib/store/userProfile/api';
import { UserProfilePinProtection } from '../lib/store/userProfile/model';
import { $authentication } from './authentication';

const switchProfile = (id: string, pin?: string) =>
  new Promise<string | Failure>((resolve) =>
    getStore()?.dispatch(
      UserProfileActions.switchProfileRequest({
        id,
        pin,
        callback: (isDone, authToken) =>
          resolve(isDone ? authToken : (getState().userProfile.error ?? {})),
      }),
    ),
  );

/**
 * Requests a session with this profile from the service. Returns its token or, after a failure, the
 * reason. The caller decides whether the session continues with this token.
 */
export async function requestProfile(id: string, pin?: string) {
  const answer = await switchProfile(id, pin);
  // Switch back unless the service has rejected the request: if only the response was lost, the service
  // uses the new profile already.
  if (typeof answer !== 'string' && !isRejection(answer)) void restoreCurrentProfile(pin);
  return answer;
}

/**
 * Switches the service back to the client's current profile. Call this if another profile was requested
 * but isn't used. Otherwise, the service would renew the session with the other profile.
 */
export async function restoreCurrentProfile(pin?: string): Promise<void> {
  const { profileState, isKidsProfile } = $authentication;
  if (!profileState) return;
  // Send no PIN for a child's profile. The service would accept any PIN there, so a wrong PIN would
  // seem correct.
  await switchProfile(profileState.id, isKidsProfile ? undefined : pin);
  if (profileState.id !== $authentication.profileState?.id) await restoreCurrentProfile(pin);
}

/** Switches to the profile of this token, and shows Home or the screen that a link has requested. */
export const watchAs = (authToken: string) => $authentication.watchAs(authToken);

/** Whether the current profile, which is an adult's, requires a PIN. Also true if this isn't known. */
const hasPin = async () => {
  const { profileState } = $authentication;
  if (!profileState) return true;
  try {
    const { pinProtection } = await UserProfileApi.getProfileList();
    if (pinProtection) return pinProtection !== UserProfilePinProtection.UNPROTECTED;
    // Some services send no `pinProtection` if there is no PIN. Make sure of that by requesting the
    // profile without a PIN: if there is one, the service rejects the request.
    await UserProfileApi.switchProfile(profileState);
    return false;
  } catch (error) {
    console.warn("The client can't make sure that the profile has no PIN", error);
    return true;
  }
};

/**
 * Whether a link may open its video before the viewer has chosen a profile. The session must still have
 * the profile that was chosen last. If this is an adult's profile, the account must also have no
 * profile PIN.
 */
export async function canSkipProfileChoice() {
  if (!$authentication.isKidsProfile && (await hasPin())) return false;
  return $authentication.isLastViewer();
}
