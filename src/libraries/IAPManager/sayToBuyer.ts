import { until } from '../../lib/store/core/until';
import { accountHere } from '../../lib/store/licence/accountHere';
import type { AppState } from '../../lib/store/slices';
import { isOpen } from '../../navigation/navigator';
import { isVideoPlayerScreen, STACK_NAMES } from '../../navigation/routes';
import { $authentication } from '../../session/authentication';
import type { Wish } from './Orders';

/** Whether the viewer can read a message now. The choice of a profile resets the navigator, which would close it. */
const isReading = ({ currentRoute: { currentRoute } }: AppState) =>
  isOpen(STACK_NAMES.Main) &&
  !isOpen(STACK_NAMES.Profile) &&
  !isVideoPlayerScreen(currentRoute?.name ?? '') &&
  !$authentication.isKidsProfile;

/**
 * Shows a message about a purchase to its buyer. Waits while a video plays, a child is watching, or
 * nobody has chosen a profile yet.
 */
export async function sayToBuyer({ account }: Wish, say: () => unknown) {
  await until(isReading);
  if (account === accountHere()) await say();
}
