import { reloadApp } from '../../foundation/reloadApp';
import { AccountActions, type UserPreferences } from '../../lib/store/account/actions';
import { AccountSelectors } from '../../lib/store/account/selectors';
import { getState, getStore } from '../../lib/store/core/holder';
import { checkLangDirection, isLanguage, localeToLanguageString } from '../../localisation/locales';
import { $translation } from '../../localisation/service';
import { textDirection } from '../../platform/textDirection';
import { $authentication } from '../../session/authentication';

/**
 * Stores the languages in the viewer's account, and returns whether this was successful. Also returns
 * true for guests, who have no account.
 */
async function storeInAccount(languages: Partial<UserPreferences>) {
  if (!$authentication.isLoggedIn) return true;
  return new Promise<boolean>((callback) =>
    getStore()?.dispatch(AccountActions.updateUserPreferencesRequest({ ...languages, callback })),
  );
}

/**
 * Changes the language of the interface, and restarts the client in this language. Throws an error if
 * the language can't be stored or its texts can't be loaded.
 */
export async function changeLanguage(locale: string, changeLocale: (locale: string) => unknown) {
  const { data: previous, error: arePreferencesUnknown } = AccountSelectors.getUserPreferencesState(
    getState(),
  );
  const language = localeToLanguageString(locale);
  const hasSubtitles = isLanguage(previous.subTitleLanguage);
  // Store the language in the account first: loading the new texts can restart the client, which then
  // reads the language from the account.
  const isStored = await storeInAccount({
    language,
    ...(hasSubtitles && { subTitleLanguage: language }),
  });
  if (!isStored) throw new Error('The language could not be stored in the account');
  try {
    await changeLocale(locale);
  } catch (error) {
    // The client couldn't switch to the new language. Restore the old one in the account, or the next
    // start would use the new one.
    const { language, subTitleLanguage } = previous;
    if (!arePreferencesUnknown) storeInAccount({ language, subTitleLanguage });
    throw error;
  }
  // Apply the text direction now. Otherwise, the client would have to restart a second time for it.
  textDirection.force(checkLangDirection($translation.selectedLocale ?? locale));
  reloadApp();
}
