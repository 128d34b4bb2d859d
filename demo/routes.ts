/*
 * Joins the route lists of the endpoint families and of the store into the one table that the
 * module exports. The table is put together once, when the module is first loaded, and holds no
 * logic besides the choice of whether to include the control endpoints. An endpoint family takes
 * part only if its list is both imported and spread here.
 */
import { isRelease } from '../config/environment';
import type { Route } from './core/routes';
import { accountRoutes } from './families/account';
import { basketsRoutes } from './families/baskets';
import { beaconRoutes } from './families/beacon';
import { contentRoutes } from './families/content';
import { controlRoutes } from './families/control';
import { fightersRoutes } from './families/fighters';
import { guideRoutes } from './families/guide';
import { labelsRoutes } from './families/labels';
import { listsRoutes } from './families/lists';
import { loggingRoutes } from './families/logging';
import { microsoftRoutes } from './families/microsoft';
import { navigationRoutes } from './families/navigation';
import { partitionsRoutes } from './families/partitions';
import { picturesRoutes } from './families/pictures';
import { plansRoutes } from './families/plans';
import { playbackRoutes } from './families/playback';
import { profilesRoutes } from './families/profiles';
import { realmRoutes } from './families/realm';
import { realtimeRoutes } from './families/realtime';
import { receiptsRoutes } from './families/receipts';
import { searchRoutes } from './families/search';
import { seriesRoutes } from './families/series';
import { sessionRoutes } from './families/session';
import { titlesRoutes } from './families/titles';
import { viewsRoutes } from './families/views';
import { watchlistsRoutes } from './families/watchlists';
import { websiteRoutes } from './families/website';
import { storeRoutes } from './store/routes';

/**
 * The families are in alphabetical order, and each keeps the order of its own routes. `isRelease`
 * is evaluated while this array is built, so changing the environment afterwards neither adds nor
 * removes the control routes. Their module is imported in either case; only its entries are left
 * out.
 */
export const routes: Route[] = [
  ...accountRoutes,
  ...basketsRoutes,
  ...beaconRoutes,
  ...contentRoutes,
  // Leave out the control endpoints if the client uses a real service: they return what the client has
  // sent.
  ...(isRelease(process.env) ? [] : controlRoutes),
  ...fightersRoutes,
  ...guideRoutes,
  ...labelsRoutes,
  ...listsRoutes,
  ...loggingRoutes,
  ...microsoftRoutes,
  ...navigationRoutes,
  ...partitionsRoutes,
  ...picturesRoutes,
  ...plansRoutes,
  ...playbackRoutes,
  ...profilesRoutes,
  ...realmRoutes,
  ...realtimeRoutes,
  ...receiptsRoutes,
  ...searchRoutes,
  ...seriesRoutes,
  ...sessionRoutes,
  ...storeRoutes,
  ...titlesRoutes,
  ...viewsRoutes,
  ...watchlistsRoutes,
  ...websiteRoutes,
];
