import { useEffect, useEffectEvent } from 'react';
import { AccountActions } from '../lib/store/account/actions';
import { AccountSelectors } from '../lib/store/account/selectors';
import { ContentSelectors } from '../lib/store/content/selectors';
import { ContentSection } from '../lib/store/content/vocabulary';
import { getState, getStore } from '../lib/store/core/holder';
import { isInCurrentLanguage } from '../lib/store/initialisation';
import { isOverlayOpen } from '../lib/store/overlay/isOverlayOpen';
import type { AppState } from '../lib/store/slices';
import { useStore } from '../lib/store/useStore';
import { languageToLocaleString } from '../localisation/locales';
import { applyPreferredLocale } from '../localisation/service';
import { isScreenAfterLogin } from '../navigation/navigator';
import { $authentication } from '../session/authentication';
import { canUpdateLocale } from '../session/canUpdateLocale';

const isKnown = (state: AppState) => {
  const { isFetching, error } = AccountSelectors.getUserPreferencesState(state);
  return !isFetching && !error;
};

const getHome = (state: AppState) => ContentSelectors.getSection(state, ContentSection.HOME);

/** Requests the viewer's preferences again if the previous request has failed. */
function retryPreferences() {
  const { isFetching, error } = AccountSelectors.getUserPreferencesState(getState());
  if (error && !isFetching) getStore()?.dispatch(AccountActions.fetchUserPreferencesRequest());
}

/**
 * Whether the account's language may be applied now: on Home, and not while an overlay is open, such as
 * the choice of a language.
 */
const isOnHome = () => isScreenAfterLogin() && !isOverlayOpen();

/**
 * Applies the language of the viewer's account when Home is displayed. Also reloads Home and the menu
 * if they were requested in another language. Returns a function to call after each navigation.
 */
export function useAccountLanguage() {
  async function applyLanguage() {
    if (!isOnHome()) return;
    const isViewer = canUpdateLocale();
    if (isViewer && !isKnown(getState())) return retryPreferences();
    // Pass an empty text for guests, so that the device's language is applied.
    const language = isViewer ? AccountSelectors.getUserLanguage(getState()) : '';
    try {
      await applyPreferredLocale(languageToLocaleString(language));
    } catch (error) {
      console.warn("The viewer's language cannot be applied", error);
    }
    // Check the screen again: the viewer may have navigated away meanwhile.
    if (isOnHome() && !isInCurrentLanguage()) await $authentication.reloadContent();
  }

  const onChange = useEffectEvent(applyLanguage);
  const arePreferencesKnown = useStore(isKnown);
  useEffect(() => {
    if (arePreferencesKnown) onChange();
  }, [arePreferencesKnown]);
  // Apply the language when Home is requested and when its response arrives, in case an earlier attempt
  // has failed.
  const homeRequest = useStore((state) => getHome(state).request, Object.is);
  const isFetchingHome = useStore((state) => getHome(state).isFetching);
  // biome-ignore lint/correctness/useExhaustiveDependencies: run when Home is requested and when its response arrives
  useEffect(() => {
    if (homeRequest) onChange();
  }, [homeRequest, isFetchingHome]);
  return applyLanguage;
}
