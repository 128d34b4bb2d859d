import { exitApp } from '../alerts/exitApp';
import { isPanasonic, isPlaystation4, isPlaystation5 } from '../foundation/identity';
import { getActiveSceneName, goBack, navigatorRef } from '../navigation/navigator';
import { shouldDisableWebRootBackButton } from '../navigation/rootBackButton';
import { ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';
import { isWebBased } from '../platform/detection';
import { KTXGeneralNative } from '../platform/KTXGeneralNative';

const leave = KTXGeneralNative.Module.exitApp;

/** From these screens the viewer can only leave the client, except in the browser of a set. */
const beginnings: (string | undefined)[] = isWebBased ? [] : [ROUTE_NAMES.Home, STACK_NAMES.Guest];

/** An impatient second press, so many milliseconds after a step back, does not mean to leave. */
const JUST_NOW = 250;
let lastStep = Number.NEGATIVE_INFINITY;

/** The back key when no screen wanted it: a step back, or out of the client. */
export function handleBackPress(): boolean {
  if (!navigatorRef.isReady()) return true;
  if (isWebBased && shouldDisableWebRootBackButton.current) return false;
  const scene = getActiveSceneName();
  if (scene === STACK_NAMES.Splash) {
    // There is nothing to lose yet, and there may be no texts to ask with.
    leave();
  } else if (navigatorRef.canGoBack() && !beginnings.includes(scene)) {
    goBack();
    lastStep = performance.now();
  } else if (performance.now() - lastStep < JUST_NOW) {
    return true;
  } else if (!isPlaystation4 && !isPlaystation5 && !isPanasonic) {
    // On these devices the client can't end itself.
    exitApp({ title: 'exitConfirmation', handleExit: leave });
  }
  return true;
}
