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
 * Restarts the client as soon as that doesn't interrupt the viewer, but not if the client has restarted
 * itself before. A second restart would hardly help, for example if the device has no space to store
 * the settings. Instead, shows "Who's watching?" if the viewer has to choose a profile.
 */
export async function restartOnce() {
  while (!(await canRestart())) await pause(RESTART_CHECK_INTERVAL_MS);
  if (restartedAt === undefined) restart();
  else await $authentication.showProfileChoiceIfNeeded();
}

/**
 * Requests the service's settings until they arrive, and then restarts the client with them. Waits
 * until the restart doesn't interrupt the viewer. Called when the client had to start with the built-in
 * settings.
 */
export async function restartWithSettings() {
  for (let failures = 0; $realm.isBuiltIn; failures += 1) {
    // Use a random delay, so that clients that failed at the same moment don't all send their requests
    // at once.
    await pause(backoffDelay(failures) * (0.5 + Math.random()));
    if (!$realm.isBuiltIn) break;
    await $realm
      .fetch()
      .catch((error) => console.warn('The realm settings are still missing', error));
  }
  await restartOnce();
}
