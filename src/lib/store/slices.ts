import type { Action, Reducer } from 'redux';
import { accountReducer } from './account/reducer';
import { accountSagas } from './account/workflows';
import { appLifecycleReducer } from './appLifecycle';
import { appLocusReducer } from './appLocus';
import type { AthleteState } from './athletes';
import { authenticationReducer } from './authentication/reducer';
import type { ContentState } from './content/model';
import { SessionActions } from './core/session';
import { currentRouteReducer } from './currentRoute';
import { deepLinkReducer } from './deepLinks/slice';
import { deeplinkSagas } from './deepLinks/workflows';
import { editProfileReducer } from './editProfile/reducer';
import { epgReducer } from './epg/reducer';
import { epgSagas } from './epg/workflows';
import { externalEPGReducer } from './externalEPG/reducer';
import { externalEPGSagas } from './externalEPG/workflows';
import { fighterProfileReducers } from './fighterProfile/reducer';
import { fighterProfileSagas } from './fighterProfile/workflows';
import { licenceReducer } from './licence/paymentService/reducer';
import { licenceSagas } from './licence/paymentService/workflows';
import type { LiveEventState } from './liveEvent/reducer';
import { menuReducer } from './menu/reducer';
import { menuSagas } from './menu/workflows';
import { overlayReducer } from './overlay/slice';
import { partitionsReducer } from './partitions/reducer';
import { partitionsSagas } from './partitions/workflows';
import type { PopularState } from './popular/reducer';
import { profileReducer } from './profile/reducer';
import { profileSagas } from './profile/workflows';
import { purchaseReducer } from './purchase/reducer';
import type { SearchState } from './search/reducer';
import { seasonReducer } from './season/reducer';
import { seasonSagas } from './season/workflows';
import { seriesReducer } from './series/reducer';
import { seriesSagas } from './series/workflows';
import { subtitlesCustomisationReducer } from './subtitlesCustomisation/slice';
import { textReducer } from './text/reducer';
import { textSagas } from './text/workflows';
import type { UpcomingState } from './upcoming/reducer';
import type { UpNextState } from './upNext/reducer';
import { userProfileReducer } from './userProfile/reducer';
import { userProfileSagas } from './userProfile/workflows';
import type { VideoState } from './video/reducer';
import { videoPlayerStatusReducer } from './videoPlayerStatus';
import { viewReducer } from './view/reducer';
import { viewSagas } from './view/workflows';
import { watchlistReducer } from './watchlist/reducer';
import { watchlistSagas } from './watchlist/workflows';

/** Slices that belong to the device. They keep their state when the viewer changes. */
export const deviceSlices = {
  appLifecycle: { reducer: appLifecycleReducer },
  appLocus: { reducer: appLocusReducer },
  currentRoute: { reducer: currentRouteReducer },
  deepLinks: { reducer: deepLinkReducer, workflows: deeplinkSagas },
  subtitlesCustomisation: { reducer: subtitlesCustomisationReducer },
  text: { reducer: textReducer, workflows: textSagas },
  videoPlayerStatus: { reducer: videoPlayerStatusReducer },
};

/** Slices that all profiles of an account share. They are reset when the account changes. */
export const accountSlices = {
  authentication: { reducer: authenticationReducer },
  editProfile: { reducer: editProfileReducer },
  /**
   * The plans of other applications that use this store with their own `PaymentService`. This client's
   * plans are in the slice `purchase`.
   */
  licence: { reducer: licenceReducer, workflows: licenceSagas },
  overlay: { reducer: overlayReducer },
  partitions: { reducer: partitionsReducer, workflows: partitionsSagas },
  userProfile: { reducer: userProfileReducer, workflows: userProfileSagas },
};

/**
 * Slices that belong to one profile. They are reset when the profile or the account changes. Slices
 * that are added after start-up are reset as well.
 */
export const profileSlices = {
  /**
   * The viewer's preferences, which are different for each profile. Also contains the personal data of
   * the account, and whether requests to delete the account or to sign in with a PIN are pending or
   * have failed.
   */
  account: { reducer: accountReducer, workflows: accountSagas },
  epg: { reducer: epgReducer, workflows: epgSagas },
  externalEPG: { reducer: externalEPGReducer, workflows: externalEPGSagas },
  fighterProfile: { reducer: fighterProfileReducers, workflows: fighterProfileSagas },
  menu: { reducer: menuReducer, workflows: menuSagas },
  profile: { reducer: profileReducer, workflows: profileSagas },
  /**
   * The plans with their prices, and the state of the current purchase. This slice belongs to a
   * profile, because children's profiles have no plans.
   */
  purchase: { reducer: purchaseReducer },
  season: { reducer: seasonReducer, workflows: seasonSagas },
  series: { reducer: seriesReducer, workflows: seriesSagas },
  view: { reducer: viewReducer, workflows: viewSagas },
  watchlist: { reducer: watchlistReducer, workflows: watchlistSagas },
};

/**
 * The slices that exist from the start. Declare their lists of sagas as `Saga[]`. Otherwise, TypeScript
 * reports a circular type, because sagas use `AppState`.
 */
const staticSlices = { ...deviceSlices, ...accountSlices, ...profileSlices };

export const staticReducers = Object.fromEntries(
  Object.entries(staticSlices).map(([name, { reducer }]) => [name, reducer as Reducer]),
);

/**
 * Removes the state that belonged to the previous account or profile, if the action changes either of
 * them. The reducers then start with their initial state.
 */
export function clearPreviousViewer(
  state: AppState | undefined,
  { type }: Action,
): AppState | undefined {
  const kept: object[] = [];
  if (type === SessionActions.accountChanged.type) kept.push(deviceSlices);
  else if (type === SessionActions.profileChanged.type) kept.push(deviceSlices, accountSlices);
  else return state;
  const names = new Set(kept.flatMap(Object.keys));
  return Object.fromEntries(
    Object.entries(state ?? {}).filter(([name]) => names.has(name)),
  ) as unknown as AppState;
}

type StateOf<Slices extends Record<string, { reducer: (...given: never[]) => unknown }>> = {
  [Key in keyof Slices]: ReturnType<Slices[Key]['reducer']>;
};

/** The state of the Redux store. Optional slices are added after start-up, so they may be missing. */
export interface AppState extends StateOf<typeof staticSlices> {
  athlete?: AthleteState;
  content?: ContentState;
  liveEvent?: LiveEventState;
  popular?: PopularState;
  search?: SearchState;
  upcoming?: UpcomingState;
  upNext?: UpNextState;
  video?: VideoState;
}
