import { television } from '../../config/build';
import { exitApp } from '../alerts/exitApp';
import { getActiveSceneName, goBack, navigatorRef } from '../navigation/navigator';
import { shouldDisableWebRootBackButton } from '../navigation/rootBackButton';
import { ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';
import { isWebBased } from '../platform/detection';
import { KTXGeneralNative } from '../platform/KTXGeneralNative';

const closeClient = KTXGeneralNative.Module.exitApp;

/**
 * Screens on which the back key offers to close the client, even if another screen is open below. In a
 * device's browser, the key returns to the screen below instead.
 */
const SCREENS_TO_CLOSE_FROM: (string | undefined)[] = isWebBased
  ? []
  : [ROUTE_NAMES.Home, STACK_NAMES.Guest];

/**
 * Time after navigating back during which the back key doesn't offer to close the client, in
 * milliseconds. Impatient viewers press the key twice.
 */
const DOUBLE_PRESS_MS = 250;
let lastBackTime = Number.NEGATIVE_INFINITY;

/**
 * Called when the back key is pressed and no screen or overlay has handled it. Navigates back, or
 * offers to close the client.
 */
export function handleBackPress(): boolean {
  if (!navigatorRef.isReady()) return true;
  if (isWebBased && shouldDisableWebRootBackButton.current) return false;
  const scene = getActiveSceneName();
  if (scene === STACK_NAMES.Splash) {
    // Close the client without asking for confirmation: the texts of the alert may not be loaded yet.
    closeClient();
  } else if (navigatorRef.canGoBack() && !SCREENS_TO_CLOSE_FROM.includes(scene)) {
    goBack();
    lastBackTime = performance.now();
  } else if (performance.now() - lastBackTime < DOUBLE_PRESS_MS) {
    return true;
  } else if (!isWebBased || television.exit !== 'nothing') {
    // Ask whether to exit, unless the client runs in a browser that doesn't let it close itself.
    exitApp({ title: 'exitConfirmation', handleExit: closeClient });
  }
  return true;
}
