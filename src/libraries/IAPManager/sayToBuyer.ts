import { until } from '../../lib/store/core/until';
import { accountHere } from '../../lib/store/licence/accountHere';
import type { AppState } from '../../lib/store/slices';
import { isVideoPlayerScreen } from '../../navigation/routes';
import { $authentication } from '../../session/authentication';
import type { Wish } from './Orders';

const isReading = ({ currentRoute: { currentRoute } }: AppState) =>
  !isVideoPlayerScreen(currentRoute?.name ?? '') && !$authentication.isKidsProfile;

/** Not in the middle of a film, nor to a child: the message waits. */
export async function sayToBuyer({ account }: Wish, say: () => void) {
  await until(isReading);
  if (account === accountHere()) say();
}
