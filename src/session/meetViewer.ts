import { $tokens } from '../foundation/tokens';
import type { UserPreferences } from '../lib/store/account/actions';
import { AccountApi } from '../lib/store/account/api';
import { answered } from '../lib/store/core/api';
import { languageToLocaleString } from '../localisation/locales';
import { speakFor } from '../localisation/service';

/** What the viewer prefers, if somebody is signed in. */
async function preferencesOfViewer(): Promise<Partial<UserPreferences> | undefined> {
  if (!$tokens.claims || $tokens.claims.gue) return undefined;
  return (await answered(AccountApi.getUserPreferences())).parsedData;
}

/**
 * Speaks the viewer's language, or the set's own where nobody is signed in. It comes before anything
 * else is asked for: the platform answers in the language of the question.
 */
export async function meetViewer() {
  try {
    const preferences = await preferencesOfViewer();
    await speakFor(languageToLocaleString(preferences?.language ?? ''));
    return preferences;
  } catch (error) {
    console.warn("The viewer's language cannot be spoken", error);
    return undefined;
  }
}
