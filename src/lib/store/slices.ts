import { accountReducer } from './account/reducer';
import { appLifecycleReducer } from './appLifecycle';
import { appLocusReducer } from './appLocus';
import type { AthleteState } from './athletes';
import type { AuthenticationState } from './authentication/model';
import type { ContentState } from './content/model';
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

/** The slices that are there from the start. */
export const staticReducers = {
  account: accountReducer,
  appLifecycle: appLifecycleReducer,
  appLocus: appLocusReducer,
  currentRoute: currentRouteReducer,
  deepLinks: deepLinkReducer,
  editProfile: editProfileReducer,
  epg: epgReducer,
  externalEPG: externalEPGReducer,
  fighterProfile: fighterProfileReducers,
  licence: licenceReducer,
  menu: menuReducer,
  overlay: overlayReducer,
  partitions: partitionsReducer,
  profile: profileReducer,
  purchase: purchaseReducer,
  season: seasonReducer,
  series: seriesReducer,
  subtitlesCustomisation: subtitlesCustomisationReducer,
  text: textReducer,
  userProfile: userProfileReducer,
  videoPlayerStatus: videoPlayerStatusReducer,
  view: viewReducer,
  watchlist: watchlistReducer,
};

type StateOf<Reducers extends Record<string, (...given: never[]) => unknown>> = {
  [Key in keyof Reducers]: ReturnType<Reducers[Key]>;
};

/** Slices that are added later may not be there yet. */
export interface AppState extends StateOf<typeof staticReducers> {
  athlete?: AthleteState;
  authentication?: AuthenticationState;
  content?: ContentState;
  liveEvent?: LiveEventState;
  popular?: PopularState;
  search?: SearchState;
  upcoming?: UpcomingState;
  upNext?: UpNextState;
  video?: VideoState;
}
