import { reloadApp } from '../../foundation/reloadApp';
import { AccountActions, type UserPreferences } from '../../lib/store/account/actions';
import { AccountSelectors } from '../../lib/store/account/selectors';
import { getState, getStore } from '../../lib/store/core/holder';
import { isLanguage, localeToLanguageString } from '../../localisation/locales';
import { $authentication } from '../../session/authentication';

/** Tells whether whoever is here goes on with them the next time. */
async function storeInAccount(languages: Partial<UserPreferences>) {
  if (!$authentication.isLoggedIn) return true;
  return new Promise<boolean>((callback) =>
    getStore()?.dispatch(AccountActions.updateUserPreferencesRequest({ ...languages, callback })),
  );
}

/** Takes up another language for the interface and starts the client in it. */
export async function changeLanguage(locale: string, changeLocale: (locale: string) => unknown) {
  const { data: before, error: isUnknown } = AccountSelectors.getUserPreferencesState(getState());
  const language = localeToLanguageString(locale);
  const hasSubtitles = isLanguage(before.subTitleLanguage);
  // First, since new texts may start the client anew by themselves, for the other direction. It then
  // reads the language from the account.
  const isStored = await storeInAccount({
    language,
    ...(hasSubtitles && { subTitleLanguage: language }),
  });
  if (!isStored) throw new Error('The account has not taken the language');
  try {
    await changeLocale(locale);
  } catch (error) {
    // The next start would take the language up all the same.
    const { language, subTitleLanguage } = before;
    if (!isUnknown) storeInAccount({ language, subTitleLanguage });
    throw error;
  }
  reloadApp();
}
