import { $realm } from '../foundation/realm/service';
import { $tokens } from '../foundation/tokens';
import { fetchPreferences } from '../lib/store/account/viewerPreferences';
import { languageToLocaleString } from '../localisation/locales';
import { applyPreferredLocale } from '../localisation/service';

/** Maximum time for which the start of a session waits for the viewer's language, in milliseconds. */
const LANGUAGE_TIMEOUT_MS = 900;

/**
 * Loads the realm's settings if the client only has the built-in ones. The settings say whether the
 * viewer must choose a profile.
 */
async function fetchMissingSettings() {
  if (!$realm.isBuiltIn) return;
  await $realm.fetch().catch((error) => console.warn('The realm settings are missing', error));
}

/**
 * Applies the viewer's language, or the device's for guests, and returns the viewer's preferences. Must
 * be called before other requests, because the service answers in the language of the request. If the
 * language loads too slowly, `useAccountLanguage` applies it on Home.
 */
export async function applyViewerLanguage() {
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
      await Promise.race([applyPreferredLocale(language), timeout]);
    }
    return preferences;
  } catch (error) {
    console.warn("The viewer's language cannot be applied", error);
    return undefined;
  }
}
