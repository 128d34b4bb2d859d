import { reloadApp } from '../../foundation/reloadApp';
import { AccountActions } from '../../lib/store/account/actions';
import { getStore } from '../../lib/store/core/holder';
import { localeToLanguageString } from '../../localisation/locales';
import { $authentication } from '../../session/authentication';

/** The account must hold the language before the client starts anew and reads it from there. */
async function storeInAccount(locale: string) {
  if (!$authentication.isLoggedIn) return;
  const language = localeToLanguageString(locale);
  await new Promise((callback) =>
    getStore()?.dispatch(
      AccountActions.updateUserPreferencesRequest({
        language,
        subTitleLanguage: language,
        callback,
      }),
    ),
  );
}

/** Takes up another language for the interface and starts the client in it. */
export async function changeLanguage(locale: string, changeLocale: (locale: string) => unknown) {
  // New texts may start the client anew by themselves, for the other direction.
  await storeInAccount(locale);
  await changeLocale(locale);
  reloadApp();
}
