import { getLanguageHeaderKey } from '../../foundation/http/language';
import { $realm } from '../../foundation/realm/service';
import { GuestAccessType } from '../../foundation/realm/vocabulary';
import { AccountActions, type UserPreferences } from './account/actions';
import { ContentActions } from './content/actions';
import { defaultSectionLoadProps } from './content/loadProps';
import { ContentSection } from './content/vocabulary';
import { getStore, injectGeneratorSaga } from './core/holder';
import { LIVE_EVENTS_PER_PAGE, LiveEventActions } from './liveEvent/actions';
import { MenuActions } from './menu/actions';
import { ProfileActions } from './profile/actions';

async function addContentSlice() {
  const [{ contentSagas }, { contentReducer }] = await Promise.all([
    import('./content/workflows'),
    import('./content/reducer'),
  ]);
  getStore()?.injectReducer('content', contentReducer);
  injectGeneratorSaga('content', contentSagas);
}

async function addLiveEventSlice() {
  const [{ liveEventSagas }, { liveEventReducer }] = await Promise.all([
    import('./liveEvent/workflows'),
    import('./liveEvent/reducer'),
  ]);
  getStore()?.injectReducer('liveEvent', liveEventReducer);
  injectGeneratorSaga('liveEvent', liveEventSagas);
}

/**
 * Requests the Home page. Content that is already displayed stays visible until the response arrives.
 */
export function fetchHome() {
  const sectionProps = { ...defaultSectionLoadProps() };
  getStore()?.dispatch(
    ContentActions.fetchContentRequest({ section: ContentSection.HOME, sectionProps }),
  );
}

export const fetchLiveEvents = () =>
  getStore()?.dispatch(LiveEventActions.fetchRequest({ p: 1, rpp: LIVE_EVENTS_PER_PAGE }));

/** Requests the live events again if the previous request failed. */
export function retryLiveEvents() {
  const { error, isFetching } = getStore()?.getState().liveEvent ?? {};
  if (error && !isFetching) fetchLiveEvents();
}

interface SessionStart {
  isGuest: boolean;
  /**
   * The viewer's preferences, if they are already loaded. If undefined, they are requested from the
   * service.
   */
  preferences?: Partial<UserPreferences>;
  /**
   * Stores the new session in the Redux store. Called directly before the first requests of the
   * session.
   */
  announceSession?: () => void;
}

/**
 * Adds the slices that the first requests of a session need: content and, if the service has any, live
 * events.
 */
export const addInitialSlices = () =>
  Promise.all([addContentSlice(), $realm.data.settings.hasLive && addLiveEventSlice()]);

let requestedLanguage: string | undefined;

/**
 * Whether Home and the menu were last requested in the current language. If not, they have to be
 * reloaded.
 */
export const isInCurrentLanguage = () => requestedLanguage === getLanguageHeaderKey();

/**
 * Requests the data that a session begins with: Home, the viewer's preferences, the personal data of
 * the account, the menu and the live events. Adds the slices for this data first, so that they receive
 * all actions.
 */
export async function dispatchInitialisationActions({
  isGuest,
  preferences,
  announceSession,
}: SessionStart) {
  const { hasLive, fullGuestAccess } = $realm.data.settings;
  const store = getStore();
  requestedLanguage = getLanguageHeaderKey();
  try {
    await addInitialSlices();
  } finally {
    announceSession?.();
  }
  store?.dispatch(ContentActions.empty());
  // Request nothing for guests without full access: they only see the welcome page.
  if (isGuest && fullGuestAccess !== GuestAccessType.ALLOWED) return;
  fetchHome();
  store?.dispatch(
    preferences
      ? AccountActions.fetchUserPreferencesSuccess(preferences)
      : AccountActions.fetchUserPreferencesRequest(),
  );
  if (!isGuest) store?.dispatch(ProfileActions.fetchProfileRequest());
  store?.dispatch(MenuActions.fetchRequest({ deviceType: 'TV' }));
  if (hasLive) fetchLiveEvents();
}
