import { $realm } from '../foundation/realm/service';
import { backoffDelay } from '../lib/store/core/paging';
import { isOverlayOpen } from '../lib/store/overlay/isOverlayOpen';
import { getActiveSceneName } from '../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';
import { isLoadable, restart, restartedAt } from '../platform/application';
import { isConnected, onConnectivityChange } from '../platform/connectivity';
import { isDialogOpen } from '../platform/dialog';
import { $authentication } from '../session/authentication';

const RESTART_CHECK_INTERVAL_MS = 1000;

/**
 * Screens on which a restart loses nothing but the position in a list. On others, it would interrupt a
 * video, a form, a payment or a search.
 */
const INTERRUPTIBLE_SCREENS: (string | undefined)[] = [
  STACK_NAMES.Splash,
  STACK_NAMES.Guest,
  ROUTE_NAMES.SelectProfile,
  ROUTE_NAMES.Home,
  ROUTE_NAMES.Browse,
  ROUTE_NAMES.CustomSection,
  ROUTE_NAMES.Schedule,
];

const isInterruptible = () =>
  INTERRUPTIBLE_SCREENS.includes(getActiveSceneName()) &&
  !isOverlayOpen() &&
  !isDialogOpen() &&
  isConnected();

/**
 * Whether the client can restart without interrupting the viewer. Checks the current screen before and
 * after `isLoadable`, because the viewer may open another screen meanwhile.
 */
const canRestart = async () => isInterruptible() && (await isLoadable()) && isInterruptible();

/** Waits for this time, or until the device is online again or the settings have changed. */
const pause = (milliseconds: number) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(finish, milliseconds);
    const unsubscribe = onConnectivityChange((isOnline) => isOnline && finish());
    const listener = { notifyRealmChange: finish };
    $realm.addListener(listener);
    function finish() {
      clearTimeout(timer);
      unsubscribe();
      $realm.removeListener(listener);
      resolve();
    }
  });

/**
 * Waits before the next attempt. The delay is random, so that clients that failed at the same moment
 * don't all send their requests at once.
 */
const pauseAfterFailure = (failures: number) =>
  pause(backoffDelay(failures) * (0.5 + Math.random()));

async function waitUntilRestartIsPossible() {
  while (!(await canRestart())) await pause(RESTART_CHECK_INTERVAL_MS);
}

/**
 * Requests the service's settings until they arrive, and then restarts the client with them. Waits
 * until the restart doesn't interrupt the viewer. Called when the client had to start with the built-in
 * settings.
 */
export async function restartWithSettings() {
  for (let failures = 0; $realm.isBuiltIn; failures += 1) {
    await pauseAfterFailure(failures);
    if (!$realm.isBuiltIn) break;
    await $realm
      .fetch()
      .catch((error) => console.warn('The realm settings are still missing', error));
  }
  await waitUntilRestartIsPossible();
  // Restart only once: if the device has no space to store the settings, they may be missing after each
  // start.
  if (restartedAt === undefined) restart();
  else await $authentication.showProfileChoiceIfNeeded();
}

/**
 * Loads code that was missing at the start until that succeeds, and then restarts the client with it.
 * Waits until the restart doesn't interrupt the viewer.
 */
export async function restartWithCode(load: () => Promise<unknown>) {
  for (let failures = 0; ; failures += 1) {
    await pauseAfterFailure(failures);
    try {
      await load();
      break;
    } catch (error) {
      console.warn('The code of the session is still missing', error);
    }
  }
  await waitUntilRestartIsPossible();
  restart();
}
