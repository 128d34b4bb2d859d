import { checkLangDirection } from '../localisation/locales';
import { $translation, whenLocaleIsSettled } from '../localisation/service';
import { restart } from '../platform/application';
import { Platform } from '../platform/Platform';
import { textDirection } from '../platform/textDirection';

/** Apple sets need a moment before they start a client again. */
const APPLE_PAUSE = 1000;

let isRestarting = false;

/**
 * Lays the client out in the direction of its texts, which need not be in the set's language. That
 * takes a restart, which must not come before a language that was just chosen is stored.
 */
export async function followDirection() {
  const isRightToLeft = checkLangDirection($translation.selectedLocale ?? '');
  if (isRestarting || isRightToLeft === textDirection.isRightToLeft) return;
  isRestarting = textDirection.force(isRightToLeft);
  if (!isRestarting) return;
  await whenLocaleIsSettled();
  if (Platform.isTVOS) setTimeout(restart, APPLE_PAUSE);
  else restart();
}
