import { useEffect, useEffectEvent, useRef } from 'react';
import { AccountActions } from '../lib/store/account/actions';
import { AccountSelectors } from '../lib/store/account/selectors';
import { getState, getStore } from '../lib/store/core/holder';
import { isOverlayOpen } from '../lib/store/overlay/isOverlayOpen';
import type { AppState } from '../lib/store/slices';
import { useStore } from '../lib/store/useStore';
import { languageToLocaleString } from '../localisation/locales';
import { speakFor } from '../localisation/service';
import { $authentication } from '../session/authentication';
import { canUpdateLocale } from '../session/canUpdateLocale';

const isKnown = (state: AppState) => {
  const { isFetching, error } = AccountSelectors.getUserPreferencesState(state);
  return !isFetching && !error;
};

/** Whoever comes to Home after a failure asks again. */
function askForMissed() {
  const { isFetching, error } = AccountSelectors.getUserPreferencesState(getState());
  if (error && !isFetching) getStore()?.dispatch(AccountActions.fetchUserPreferencesRequest());
}

/** A choice that lies over Home, such as that of a language, is not disturbed. */
const isOnHome = () => canUpdateLocale() && !isOverlayOpen();

/**
 * A session begins in its viewer's language (`meetViewer`). Only one that was learnt too late for
 * that is taken up here: on Home, which is loaded anew, so that nothing stays in two languages. Gives
 * what is to be done when the viewer comes to another screen.
 */
export function useAccountLanguage() {
  const isStale = useRef(false);

  async function follow() {
    if (!isOnHome()) return;
    if (!isKnown(getState())) return askForMissed();
    const language = languageToLocaleString(AccountSelectors.getUserLanguage(getState()));
    try {
      if (await speakFor(language)) isStale.current = true;
      // The viewer may have gone on meanwhile.
      if (!isStale.current || !isOnHome()) return;
      isStale.current = false;
      await $authentication.loadAnew();
    } catch (error) {
      console.warn("The account's language cannot be taken up", error);
    }
  }

  const isTold = useStore(isKnown);
  const takeUp = useEffectEvent(follow);
  useEffect(() => {
    if (isTold) takeUp();
  }, [isTold]);
  return follow;
}
