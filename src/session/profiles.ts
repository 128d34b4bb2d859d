import { type Failure, isRejection } from '../lib/store/core/failures';
import { getState, getStore } from '../lib/store/core/holder';
import { UserProfileActions } from '../lib/store/userProfile/actions';
import { UserProfileApi } from '../lib/store/userProfile/api';
import { UserProfilePinProtection } from '../lib/store/userProfile/model';
import { $authentication } from './authentication';

const ask = (id: string, pin?: string) =>
  new Promise<string | Failure>((give) =>
    getStore()?.dispatch(
      UserProfileActions.switchProfileRequest({
        id,
        pin,
        callback: (isDone, authToken) =>
          give(isDone ? authToken : (getState().userProfile.error ?? {})),
      }),
    ),
  );

/**
 * Asks the service to let the viewer in as this profile. Gives the token of the session, or why there
 * is none. Whoever asked decides what becomes of the session.
 */
export async function askForProfile(id: string, pin?: string) {
  const answer = await ask(id, pin);
  // Without a clear no, the service may have let the viewer in and only the answer is lost.
  if (typeof answer !== 'string' && !isRejection(answer)) void stayWithViewer(pin);
  return answer;
}

/**
 * The service renews a session as the profile that was asked for last, so it must hear of the one
 * in use again. Somebody else may have been chosen by then.
 */
export async function stayWithViewer(pin?: string): Promise<void> {
  const { profileState, isKidsProfile } = $authentication;
  if (!profileState) return;
  // A child needs no PIN, so that one would count as right whatever it is.
  await ask(profileState.id, isKidsProfile ? undefined : pin);
  if (profileState.id !== $authentication.profileState?.id) await stayWithViewer(pin);
}

/** Continues as the profile of this session, from Home. */
export const watchAs = (authToken: string) => $authentication.watchAs(authToken);

const isProtected = async () => {
  try {
    const { pinProtection } = await UserProfileApi.getProfileList();
    return pinProtection !== UserProfilePinProtection.UNPROTECTED;
  } catch (error) {
    console.warn('The service does not tell whether the profiles have a PIN', error);
    return true;
  }
};

/**
 * Whether a link may open its video before "Who's watching?" is answered: as the profile that was
 * chosen last, if that is a child's or has no PIN.
 */
export async function mayWatchUnasked() {
  if (!$authentication.isKidsProfile && (await isProtected())) return false;
  return $authentication.isLastViewer();
}
