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
import { speakFor } from '../localisation/service';
import { isScreenAfterLogin } from '../navigation/navigator';
import { $authentication } from '../session/authentication';
import { canUpdateLocale } from '../session/canUpdateLocale';

const isKnown = (state: AppState) => {
  const { isFetching, error } = AccountSelectors.getUserPreferencesState(state);
  return !isFetching && !error;
};

const getHome = (state: AppState) => ContentSelectors.getSection(state, ContentSection.HOME);

/** Requests the preferences again when the viewer comes to Home after a failed request. */
function retryPreferences() {
  const { isFetching, error } = AccountSelectors.getUserPreferencesState(getState());
  if (error && !isFetching) getStore()?.dispatch(AccountActions.fetchUserPreferencesRequest());
}

/** False while an overlay, such as the choice of a language, is open over Home: it isn't disturbed. */
const isOnHome = () => isScreenAfterLogin() && !isOverlayOpen();

/**
 * Applies the viewer's language on Home, where `applyViewerLanguage` hasn't done so in time, and loads Home and
 * the menu again when they were requested in another language than the client has now. Returns the
 * function to call after each navigation.
 */
export function useAccountLanguage() {
  async function follow() {
    if (!isOnHome()) return;
    const isViewer = canUpdateLocale();
    if (isViewer && !isKnown(getState())) return retryPreferences();
    // A guest has the device's own language.
    const language = isViewer ? AccountSelectors.getUserLanguage(getState()) : '';
    try {
      await speakFor(languageToLocaleString(language));
    } catch (error) {
      console.warn("The viewer's language cannot be applied", error);
    }
    // The viewer may have navigated away meanwhile.
    if (isOnHome() && !isInCurrentLanguage()) await $authentication.reloadContent();
  }

  const onChange = useEffectEvent(follow);
  const arePreferencesKnown = useStore(isKnown);
  useEffect(() => {
    if (arePreferencesKnown) onChange();
  }, [arePreferencesKnown]);
  // Request a language that has failed again whenever Home is requested again. When Home arrives, do so once
  // more: the service may have recovered between the two requests.
  const homeRequest = useStore((state) => getHome(state).request, Object.is);
  const isFetchingHome = useStore((state) => getHome(state).isFetching);
  // biome-ignore lint/correctness/useExhaustiveDependencies: at the request and at its end
  useEffect(() => {
    if (homeRequest) onChange();
  }, [homeRequest, isFetchingHome]);
  return follow;
}
