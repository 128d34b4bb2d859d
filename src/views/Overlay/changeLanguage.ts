import { reloadApp } from '../../foundation/reloadApp';
import { AccountActions, type UserPreferences } from '../../lib/store/account/actions';
import { AccountSelectors } from '../../lib/store/account/selectors';
import { getState, getStore } from '../../lib/store/core/holder';
import { isLanguage, localeToLanguageString } from '../../localisation/locales';
import { $authentication } from '../../session/authentication';

/** The account must hold the language before the client starts anew and reads it from there. */
async function storeInAccount(languages: Partial<UserPreferences>) {
  if (!$authentication.isLoggedIn) return;
  await new Promise((callback) =>
    getStore()?.dispatch(AccountActions.updateUserPreferencesRequest({ ...languages, callback })),
  );
}

/** Takes up another language for the interface and starts the client in it. */
export async function changeLanguage(locale: string, changeLocale: (locale: string) => unknown) {
  const { data: before, error: isUnknown } = AccountSelectors.getUserPreferencesState(getState());
  const language = localeToLanguageString(locale);
  const { isLoggedIn } = $authentication;
  // New texts may start the client anew by themselves, for the other direction.
  const hasSubtitles = isLanguage(before.subTitleLanguage);
  await storeInAccount({ language, ...(hasSubtitles && { subTitleLanguage: language }) });
  // With the session, the choice has gone from the screen, and a message may stand there.
  if (isLoggedIn && !$authentication.isLoggedIn) return;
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
