import { $tokens } from '../foundation/tokens';
import { AccountApi } from '../lib/store/account/api';
import { languageToLocaleString } from '../localisation/locales';
import { speakFor } from '../localisation/service';

/** Whoever leaves waits no longer for the set's own language. */
const PATIENCE = 2000;

async function greetNobody() {
  const patience = new Promise<void>((resolve) => setTimeout(resolve, PATIENCE));
  await Promise.race([speakFor(), patience]);
  return undefined;
}

async function greet() {
  const { parsedData: preferences } = await AccountApi.getUserPreferences();
  await speakFor(languageToLocaleString(preferences.language ?? ''));
  return preferences;
}

/**
 * Speaks the viewer's language, or the set's own where nobody is signed in, and gives what the viewer
 * prefers. It comes before anything else is asked for: the platform answers in the language of the
 * question.
 */
export async function meetViewer() {
  const { claims } = $tokens;
  try {
    return await (claims && !claims.gue ? greet() : greetNobody());
  } catch (error) {
    console.warn("The viewer's language cannot be spoken", error);
    return undefined;
  }
}
