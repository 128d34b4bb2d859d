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

/** Belongs to the set: it outlives every viewer. */
export const ofTheSet = {
  appLifecycle: { reducer: appLifecycleReducer },
  appLocus: { reducer: appLocusReducer },
  currentRoute: { reducer: currentRouteReducer },
  deepLinks: { reducer: deepLinkReducer, workflows: deeplinkSagas },
  subtitlesCustomisation: { reducer: subtitlesCustomisationReducer },
  text: { reducer: textReducer, workflows: textSagas },
  videoPlayerStatus: { reducer: videoPlayerStatusReducer },
};

/** Shared by the profiles of an account, and forgotten with it. */
export const ofTheAccount = {
  authentication: { reducer: authenticationReducer },
  editProfile: { reducer: editProfileReducer },
  /** Plans that the service sells itself; what this client sells is in `purchase`. */
  licence: { reducer: licenceReducer, workflows: licenceSagas },
  overlay: { reducer: overlayReducer },
  partitions: { reducer: partitionsReducer, workflows: partitionsSagas },
  userProfile: { reducer: userProfileReducer, workflows: userProfileSagas },
};

/** What one viewer sees: forgotten with each change of profile, as are slices that are added later. */
export const ofTheViewer = {
  /** What the viewer prefers, which each profile does for itself. */
  account: { reducer: accountReducer, workflows: accountSagas },
  epg: { reducer: epgReducer, workflows: epgSagas },
  externalEPG: { reducer: externalEPGReducer, workflows: externalEPGSagas },
  fighterProfile: { reducer: fighterProfileReducers, workflows: fighterProfileSagas },
  menu: { reducer: menuReducer, workflows: menuSagas },
  profile: { reducer: profileReducer, workflows: profileSagas },
  /** Children see none of the plans. */
  purchase: { reducer: purchaseReducer },
  season: { reducer: seasonReducer, workflows: seasonSagas },
  series: { reducer: seriesReducer, workflows: seriesSagas },
  view: { reducer: viewReducer, workflows: viewSagas },
  watchlist: { reducer: watchlistReducer, workflows: watchlistSagas },
};

/**
 * The slices that are there from the start. Their reducers make up the type of the state, and their
 * workflows read the state: a list of them says that it is `Saga[]`, or its type would need itself.
 */
const staticSlices = { ...ofTheSet, ...ofTheAccount, ...ofTheViewer };

export const staticReducers = Object.fromEntries(
  Object.entries(staticSlices).map(([name, { reducer }]) => [name, reducer as Reducer]),
);

/** What is left of a state after an action that changes whose the client is. */
export function remainder(state: AppState | undefined, { type }: Action): AppState | undefined {
  const kept: object[] = [];
  if (type === SessionActions.accountChanged.type) kept.push(ofTheSet);
  else if (type === SessionActions.profileChanged.type) kept.push(ofTheSet, ofTheAccount);
  else return state;
  const names = new Set(kept.flatMap(Object.keys));
  return Object.fromEntries(
    Object.entries(state ?? {}).filter(([name]) => names.has(name)),
  ) as unknown as AppState;
}

type StateOf<Slices extends Record<string, { reducer: (...given: never[]) => unknown }>> = {
  [Key in keyof Slices]: ReturnType<Slices[Key]['reducer']>;
};

/** Slices that are added later may not be there yet. */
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
