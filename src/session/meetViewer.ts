import { $realm } from '../foundation/realm/service';
import { $tokens } from '../foundation/tokens';
import { fetchPreferences } from '../lib/store/account/viewerPreferences';
import { languageToLocaleString } from '../localisation/locales';
import { speakFor } from '../localisation/service';

/** Time after which a session begins without the viewer's language. */
const LANGUAGE_TIMEOUT_MS = 900;

/** The settings say whether the viewer has to choose a profile, with its PIN, before anything is shown. */
async function fetchMissingSettings() {
  if (!$realm.isBuiltIn) return;
  await $realm.fetch().catch((error) => console.warn('The realm settings are missing', error));
}

/**
 * Applies the viewer's language, or the device's own where nobody is signed in, and returns the viewer's
 * preferences. Call it before anything else is requested: the service answers in the language of the
 * request. A language that comes too late is applied on Home (`useAccountLanguage`).
 */
export async function meetViewer() {
  const { claims } = $tokens;
  const isViewer = claims !== undefined && !claims.gue;
  if (isViewer) await fetchMissingSettings();
  const timeout = new Promise<undefined>((resolve) => setTimeout(resolve, LANGUAGE_TIMEOUT_MS));
  try {
    const preferences = isViewer
      ? await Promise.race([fetchPreferences(claims.pro?.id), timeout])
      : undefined;
    if (preferences || !isViewer) {
      const language = languageToLocaleString(preferences?.language ?? '');
      await Promise.race([speakFor(language), timeout]);
    }
    return preferences;
  } catch (error) {
    console.warn("The viewer's language cannot be applied", error);
    return undefined;
  }
}
