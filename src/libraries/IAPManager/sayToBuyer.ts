import { getStore } from '../../lib/store/core/holder';
import { accountHere } from '../../lib/store/licence/accountHere';
import { isVideoPlayerScreen } from '../../navigation/routes';
import { $authentication } from '../../session/authentication';
import type { Wish } from './Orders';

function isReading() {
  const { currentRoute } = getStore()?.getState().currentRoute ?? {};
  return !isVideoPlayerScreen(currentRoute?.name ?? '') && !$authentication.isKidsProfile;
}

const whenReading = () =>
  new Promise<void>((resolve) => {
    if (isReading()) return resolve();
    const stop = getStore()?.subscribe(() => {
      if (!isReading()) return;
      stop?.();
      resolve();
    });
  });

/** Not in the middle of a film, nor to a child: the message waits. */
export async function sayToBuyer({ account }: Wish, say: () => void) {
  await whenReading();
  if (account === accountHere()) say();
}
