import { getStore } from '../../lib/store/core/holder';
import { isVideoPlayerScreen } from '../../navigation/routes';
import { $authentication } from '../../session/authentication';

function isReading() {
  const { currentRoute } = getStore()?.getState().currentRoute ?? {};
  return !isVideoPlayerScreen(currentRoute?.name ?? '') && !$authentication.isKidsProfile;
}

/** Nobody reads a message in the middle of a film, and no child one of purchases: it waits for their end. */
export const whenBuyerReads = () =>
  new Promise<void>((resolve) => {
    if (isReading()) return resolve();
    const stop = getStore()?.subscribe(() => {
      if (!isReading()) return;
      stop?.();
      resolve();
    });
  });
