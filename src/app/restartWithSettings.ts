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
 * The screens on which a restart loses nothing but the place in a list. Others show a film, a form, a
 * payment or a search.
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

/** The viewer may have navigated on before it is known whether the client can be loaded. */
const canRestart = async () => isInterruptible() && (await isLoadable()) && isInterruptible();

/** Resolves after this time, or earlier when the device is online again or the settings have changed. */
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
 * Requests the realm settings until they arrive, and then restarts the client as soon as that interrupts
 * nothing. The client was started with the built-in settings, on which its texts, styles, menu, guest
 * access and the question who is watching depend.
 */
export async function restartWithSettings() {
  for (let failures = 0; $realm.isBuiltIn; failures += 1) {
    // Clients that failed at the same moment don't all return at once.
    await pause(backoffDelay(failures) * (0.5 + Math.random()));
    if (!$realm.isBuiltIn) break;
    await $realm
      .fetch()
      .catch((error) => console.warn('The realm settings are still missing', error));
  }
  while (!(await canRestart())) await pause(RESTART_CHECK_INTERVAL_MS);
  // Don't restart twice in a row: a device without room for the settings may lack them at each start.
  if (restartedAt === undefined) restart();
  else await $authentication.showProfileChoiceIfNeeded();
}
