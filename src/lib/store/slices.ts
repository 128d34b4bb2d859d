import type { Action } from 'redux';
import { accountReducer } from './account/reducer';
import { appLifecycleReducer } from './appLifecycle';
import { appLocusReducer } from './appLocus';
import type { AthleteState } from './athletes';
import { authenticationReducer } from './authentication/reducer';
import type { ContentState } from './content/model';
import { SessionActions } from './core/session';
import { currentRouteReducer } from './currentRoute';
import { deepLinkReducer } from './deepLinks/slice';
import { editProfileReducer } from './editProfile/reducer';
import { epgReducer } from './epg/reducer';
import { externalEPGReducer } from './externalEPG/reducer';
import { fighterProfileReducers } from './fighterProfile/reducer';
import { licenceReducer } from './licence/reducer';
import type { LiveEventState } from './liveEvent/reducer';
import { menuReducer } from './menu/reducer';
import { overlayReducer } from './overlay/slice';
import { partitionsReducer } from './partitions/reducer';
import type { PopularState } from './popular/reducer';
import { profileReducer } from './profile/reducer';
import { purchaseReducer } from './purchase/reducer';
import type { SearchState } from './search/reducer';
import { seasonReducer } from './season/reducer';
import { seriesReducer } from './series/reducer';
import { subtitlesCustomisationReducer } from './subtitlesCustomisation/slice';
import { textReducer } from './text/reducer';
import type { UpcomingState } from './upcoming/reducer';
import type { UpNextState } from './upNext/reducer';
import { userProfileReducer } from './userProfile/reducer';
import type { VideoState } from './video/reducer';
import { videoPlayerStatusReducer } from './videoPlayerStatus';
import { viewReducer } from './view/reducer';
import { watchlistReducer } from './watchlist/reducer';

/** Belongs to the set: it outlives every viewer. */
const ofTheSet = {
  appLifecycle: appLifecycleReducer,
  appLocus: appLocusReducer,
  currentRoute: currentRouteReducer,
  deepLinks: deepLinkReducer,
  subtitlesCustomisation: subtitlesCustomisationReducer,
  text: textReducer,
  videoPlayerStatus: videoPlayerStatusReducer,
};

/** Shared by the profiles of an account, and forgotten with it. */
const ofTheAccount = {
  authentication: authenticationReducer,
  editProfile: editProfileReducer,
  /** Plans that the platform sells itself; what this client sells is in `purchase`. */
  licence: licenceReducer,
  overlay: overlayReducer,
  partitions: partitionsReducer,
  userProfile: userProfileReducer,
};

/** What one viewer sees: forgotten with each change of profile, as are slices that are added later. */
const ofTheViewer = {
  /** What the viewer prefers, which each profile does for itself. */
  account: accountReducer,
  epg: epgReducer,
  externalEPG: externalEPGReducer,
  fighterProfile: fighterProfileReducers,
  menu: menuReducer,
  profile: profileReducer,
  /** Children see none of the plans. */
  purchase: purchaseReducer,
  season: seasonReducer,
  series: seriesReducer,
  view: viewReducer,
  watchlist: watchlistReducer,
};

/** The slices that are there from the start. */
export const staticReducers = { ...ofTheSet, ...ofTheAccount, ...ofTheViewer };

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

type StateOf<Reducers extends Record<string, (...given: never[]) => unknown>> = {
  [Key in keyof Reducers]: ReturnType<Reducers[Key]>;
};

/** Slices that are added later may not be there yet. */
export interface AppState extends StateOf<typeof staticReducers> {
  athlete?: AthleteState;
  content?: ContentState;
  liveEvent?: LiveEventState;
  popular?: PopularState;
  search?: SearchState;
  upcoming?: UpcomingState;
  upNext?: UpNextState;
  video?: VideoState;
}
