import { getLanguageHeaderKey } from '../foundation/http/language';
import { checkLangDirection, languageToLocaleString } from '../localisation/locales';
import { whenLocaleIsSettled } from '../localisation/service';
import { restart } from '../platform/application';
import { Platform } from '../platform/Platform';
import { textDirection } from '../platform/textDirection';

/** Apple sets need a moment before they start a client again. */
const APPLE_PAUSE = 1000;

let isRestarting = false;

/**
 * Lays the client out in the direction of the viewer's language. That takes a restart, which must
 * not come before a language that was just chosen is stored.
 */
export async function followDirection(locale: string) {
  // A set in Egyptian Arabic reads the realm's texts for the Emirates: those decide.
  const shown = languageToLocaleString(getLanguageHeaderKey() ?? '') || locale;
  const isRightToLeft = checkLangDirection(shown);
  if (isRestarting || isRightToLeft === textDirection.isRightToLeft) return;
  isRestarting = true;
  textDirection.force(isRightToLeft);
  await whenLocaleIsSettled();
  if (Platform.isTVOS) setTimeout(restart, APPLE_PAUSE);
  else restart();
}
