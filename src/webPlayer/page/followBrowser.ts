import { followDirection } from '../../app/followDirection';
import { $realm } from '../../foundation/realm/service';
import { localeToLanguageString } from '../../localisation/locales';
import { $translation, loadDates, setupTranslations } from '../../localisation/service';
import { Platform } from '../../platform/Platform';
import { applyLanguage } from '../../platform/textDirection';

/** The page speaks the language of the browser, as far as the service does. */
export async function followBrowser() {
  Platform.setRealmLocales($realm.dataRaw.realmLanguages);
  await setupTranslations();
  await loadDates();
  applyLanguage(localeToLanguageString($translation.selectedLocale ?? ''));
  await followDirection();
}
