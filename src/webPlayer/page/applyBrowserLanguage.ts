import { applyDirection } from '../../app/applyDirection';
import { $realm } from '../../foundation/realm/service';
import { localeToLanguageString } from '../../localisation/locales';
import { $translation, loadDates, setupTranslations } from '../../localisation/service';
import { Platform } from '../../platform/Platform';
import { applyLanguage } from '../../platform/textDirection';

/** Displays the page in the language of the browser, if the service supports it. */
export async function applyBrowserLanguage() {
  Platform.setRealmLocales($realm.dataRaw.realmLanguages);
  await setupTranslations();
  await loadDates();
  applyLanguage(localeToLanguageString($translation.selectedLocale ?? ''));
  await applyDirection();
}
