import { until } from '../lib/store/core/until';
import { checkLangDirection } from '../localisation/locales';
import { $translation, waitForLocaleChanges } from '../localisation/service';
import { getActiveSceneName } from '../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';
import { restart } from '../platform/application';
import { Platform } from '../platform/Platform';
import { textDirection } from '../platform/textDirection';

/** Delay before a restart on Apple TV, which can't start the client again immediately. */
const APPLE_RESTART_DELAY_MS = 1000;

/**
 * Screens on which a restart would interrupt the viewer: a video, a purchase, a message, or a form that
 * is being filled in.
 */
const UNINTERRUPTIBLE_SCREENS: (string | undefined)[] = [
  STACK_NAMES.VideoPlayer,
  STACK_NAMES.LicenceSelection,
  ROUTE_NAMES.Subscriptions,
  ROUTE_NAMES.Search,
  ROUTE_NAMES.EditProfile,
  ROUTE_NAMES.AvatarSelection,
  ROUTE_NAMES.Login,
  ROUTE_NAMES.ForgotPassword,
  STACK_NAMES.Alert,
];

let isRestarting = false;

const isDirectionApplied = () =>
  checkLangDirection($translation.selectedLocale ?? '') === textDirection.isRightToLeft;

/**
 * Restarts the client if its new language is written in the other direction, because the direction of
 * the layout can only change at a start. Waits until the language is stored and a restart doesn't
 * interrupt the viewer. Doesn't restart if the language has changed back by then, for example for the
 * next viewer.
 */
export async function applyDirection() {
  if (isRestarting || isDirectionApplied()) return;
  isRestarting = true;
  await waitForLocaleChanges();
  await until(() => !UNINTERRUPTIBLE_SCREENS.includes(getActiveSceneName()));
  isRestarting = !isDirectionApplied() && textDirection.force(!textDirection.isRightToLeft);
  if (!isRestarting) return;
  if (Platform.isTVOS) setTimeout(restart, APPLE_RESTART_DELAY_MS);
  else restart();
}
