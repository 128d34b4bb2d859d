import { $tokens } from '../foundation/tokens';
import { fetchPreferences } from '../lib/store/account/viewerPreferences';
import { languageToLocaleString } from '../localisation/locales';
import { speakFor } from '../localisation/service';

/** Nobody waits longer for a language. */
const PATIENCE = 900;

/**
 * Speaks the viewer's language, or the set's own where nobody is signed in, and gives what the viewer
 * prefers. It comes before anything else is asked for: the service answers in the language of the
 * question. What is learnt too late, Home takes up (`useAccountLanguage`).
 */
export async function meetViewer() {
  const { claims } = $tokens;
  const isViewer = claims !== undefined && !claims.gue;
  const patience = new Promise<undefined>((resolve) => setTimeout(resolve, PATIENCE));
  try {
    const preferences = isViewer
      ? await Promise.race([fetchPreferences(claims.pro?.id), patience])
      : undefined;
    if (preferences || !isViewer) {
      const language = languageToLocaleString(preferences?.language ?? '');
      await Promise.race([speakFor(language), patience]);
    }
    return preferences;
  } catch (error) {
    console.warn("The viewer's language cannot be spoken", error);
    return undefined;
  }
}
