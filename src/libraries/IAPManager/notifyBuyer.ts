import { until } from '../../lib/store/core/until';
import { getAccountId } from '../../lib/store/licence/getAccountId';
import type { AppState } from '../../lib/store/slices';
import { isOpen } from '../../navigation/navigator';
import { isVideoPlayerScreen, STACK_NAMES } from '../../navigation/routes';
import { $authentication } from '../../session/authentication';
import type { OrderDraft } from './Orders';

/**
 * Whether the viewer can read a message now. False while the viewer chooses a profile, for example,
 * because the message would disappear after the choice.
 */
const canReadMessage = ({ currentRoute: { currentRoute } }: AppState) =>
  isOpen(STACK_NAMES.Main) &&
  !isOpen(STACK_NAMES.Profile) &&
  !isVideoPlayerScreen(currentRoute?.name ?? '') &&
  !$authentication.isKidsProfile;

/**
 * Shows a message about a purchase to the buyer, unless another account has signed in. Waits while a
 * video plays, in a child's profile, and until a profile is chosen.
 */
export async function notifyBuyer({ account }: OrderDraft, show: () => unknown) {
  await until(canReadMessage);
  if (account === getAccountId()) await show();
}
