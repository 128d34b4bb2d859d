import { $tokens } from '../foundation/tokens';
import { getStore } from '../lib/store/core/holder';
import { UserProfileActions } from '../lib/store/userProfile/actions';
import { resetTo } from '../navigation/navigator';
import { STACK_NAMES } from '../navigation/routes';
import { $authentication } from './authentication';

/**
 * Asks the platform to let the viewer in as this profile. Gives the token of the session, or nothing
 * when the PIN is wrong or no answer came. Whoever asked decides what becomes of the session; when it
 * has ended meanwhile, there is nobody left to answer.
 */
export function askForProfile(id: string, pin?: string) {
  const { session } = $tokens;
  return new Promise<string | undefined>((give) =>
    getStore()?.dispatch(
      UserProfileActions.switchProfileRequest({
        id,
        pin,
        callback(isDone, authToken) {
          if (session === $tokens.session) give(isDone ? authToken : undefined);
        },
      }),
    ),
  );
}

/**
 * The platform renews a session as the profile that was asked for last, so it must hear of the one
 * in use again. Somebody else may have been chosen by then.
 */
export async function stayWithViewer(pin?: string): Promise<void> {
  const id = $authentication.profileState?.id;
  if (!id) return;
  await askForProfile(id, pin);
  if (id !== $authentication.profileState?.id) await stayWithViewer(pin);
}

/** Goes on as the viewer of this session, from Home. */
export async function watchAs(authToken: string) {
  try {
    await $authentication.goOnWith(authToken);
  } catch (error) {
    // Home says so and offers to load again.
    console.warn('The titles of a profile could not be loaded', error);
  }
  resetTo(STACK_NAMES.Main);
}
