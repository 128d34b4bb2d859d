import { getStore } from '../../lib/store/core/holder';
import { isVideoPlayerScreen } from '../../navigation/routes';

function isWatching() {
  const { currentRoute } = getStore()?.getState().currentRoute ?? {};
  return isVideoPlayerScreen(currentRoute?.name ?? '');
}

/** Nobody reads a message in the middle of a film: it waits until the viewer has left the player. */
export const whenFilmIsOver = () =>
  new Promise<void>((resolve) => {
    if (!isWatching()) return resolve();
    const stop = getStore()?.subscribe(() => {
      if (isWatching()) return;
      stop?.();
      resolve();
    });
  });
