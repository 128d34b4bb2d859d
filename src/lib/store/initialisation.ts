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

async function addContent() {
  const [{ contentSagas }, { contentReducer }] = await Promise.all([
    import('./content/workflows'),
    import('./content/reducer'),
  ]);
  getStore()?.injectReducer('content', contentReducer);
  injectGeneratorSaga('content', contentSagas);
}

async function addLiveEvents() {
  const [{ liveEventSagas }, { liveEventReducer }] = await Promise.all([
    import('./liveEvent/workflows'),
    import('./liveEvent/reducer'),
  ]);
  getStore()?.injectReducer('liveEvent', liveEventReducer);
  injectGeneratorSaga('liveEvent', liveEventSagas);
}

/** What is held of it stays until the answer comes. */
export function fetchHome() {
  const sectionProps = { ...defaultSectionLoadProps() };
  getStore()?.dispatch(
    ContentActions.fetchContentRequest({ section: ContentSection.HOME, sectionProps }),
  );
}

export const fetchLiveEvents = () =>
  getStore()?.dispatch(LiveEventActions.fetchRequest({ p: 1, rpp: LIVE_EVENTS_PER_PAGE }));

/** Without an answer nobody knows whether anything is live. */
export function fetchMissedLiveEvents() {
  const { error, isFetching } = getStore()?.getState().liveEvent ?? {};
  if (error && !isFetching) fetchLiveEvents();
}

interface Beginning {
  isGuest: boolean;
  /** What the viewer prefers, if that is known already. */
  preferences?: Partial<UserPreferences>;
  /** Says whose the session is. No screen gets to ask for anything between that and the requests. */
  tell?: () => void;
}

/** Adds the slices that hold what a session begins with. */
export const addFirstSlices = () =>
  Promise.all([addContent(), $realm.data.settings.hasLive && addLiveEvents()]);

let requestedLanguage: string | undefined;

/** Whether Home and the menu were last requested in the language that the client has now. */
export const isInCurrentLanguage = () => requestedLanguage === getLanguageHeaderKey();

/**
 * Asks for what a session begins with: at start-up and after each sign-in. A slice is there before
 * the first action that it must answer.
 */
export async function dispatchInitialisationActions({ isGuest, preferences, tell }: Beginning) {
  const { hasLive, fullGuestAccess } = $realm.data.settings;
  const store = getStore();
  requestedLanguage = getLanguageHeaderKey();
  try {
    await addFirstSlices();
  } finally {
    tell?.();
  }
  store?.dispatch(ContentActions.empty());
  // Such a guest sees no more than the welcome page and its events.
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
