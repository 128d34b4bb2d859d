import { followDirection } from '../../app/followDirection';
import { $realm } from '../../foundation/realm/service';
import { loadDates, setupTranslations } from '../../localisation/service';
import { Platform } from '../../platform/Platform';

/** The page speaks the language of the browser, as far as the platform does. */
export async function followBrowser() {
  Platform.setRealmLocales($realm.dataRaw.realmLanguages);
  await setupTranslations();
  await loadDates();
  await followDirection();
}
