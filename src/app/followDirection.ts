import { until } from '../lib/store/core/until';
import { checkLangDirection } from '../localisation/locales';
import { $translation, whenLocaleIsSettled } from '../localisation/service';
import { getActiveSceneName } from '../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';
import { restart } from '../platform/application';
import { Platform } from '../platform/Platform';
import { textDirection } from '../platform/textDirection';

/** Apple sets need a moment before they start a client again. */
const APPLE_PAUSE = 1000;

/** Screens with a video, a purchase, a message or a text, which a restart would lose. */
const UNINTERRUPTED_SCREENS: (string | undefined)[] = [
  STACK_NAMES.VideoPlayer,
  STACK_NAMES.LicenceSelection,
  ROUTE_NAMES.Subscriptions,
  ROUTE_NAMES.Search,
  ROUTE_NAMES.EditProfile,
  STACK_NAMES.Alert,
];

let isRestarting = false;

const isLaidOut = () =>
  checkLangDirection($translation.selectedLocale ?? '') === textDirection.isRightToLeft;

/**
 * Lays the client out in the direction of its texts, which need not be in the device's language. This takes
 * a restart, which waits until the language is stored and nothing would be lost, and isn't needed if the
 * next viewer's language has replaced it by then.
 */
export async function followDirection() {
  if (isRestarting || isLaidOut()) return;
  isRestarting = true;
  await whenLocaleIsSettled();
  await until(() => !UNINTERRUPTED_SCREENS.includes(getActiveSceneName()));
  isRestarting = !isLaidOut() && textDirection.force(!textDirection.isRightToLeft);
  if (!isRestarting) return;
  if (Platform.isTVOS) setTimeout(restart, APPLE_PAUSE);
  else restart();
}
