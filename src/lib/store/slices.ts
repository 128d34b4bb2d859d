import { appLifecycleReducer } from './appLifecycle';
import { appLocusReducer } from './appLocus';
import type { ContentState } from './content/model';
import { currentRouteReducer } from './currentRoute';
import { deepLinkReducer } from './deepLinks/slice';
import { overlayReducer } from './overlay';
import { partitionsReducer } from './partitions/reducer';
import { subtitlesCustomisationReducer } from './subtitlesCustomisation/slice';
import { videoPlayerStatusReducer } from './videoPlayerStatus';

/** The slices that are there from the start. */
export const staticReducers = {
  appLifecycle: appLifecycleReducer,
  appLocus: appLocusReducer,
  currentRoute: currentRouteReducer,
  deepLinks: deepLinkReducer,
  overlay: overlayReducer,
  partitions: partitionsReducer,
  subtitlesCustomisation: subtitlesCustomisationReducer,
  videoPlayerStatus: videoPlayerStatusReducer,
};

type StateOf<Reducers extends Record<string, (...given: never[]) => unknown>> = {
  [Key in keyof Reducers]: ReturnType<Reducers[Key]>;
};

/** Slices that are added later may not be there yet. */
export interface AppState extends StateOf<typeof staticReducers> {
  account?: { userPreferences: { data: { language?: string } } };
  content?: ContentState;
}
