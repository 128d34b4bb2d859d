import { accountSagas } from './account/workflows';
import { forEachAccount, forEachViewer } from './core/session';
import { sideBySide } from './core/workflows';
import { deeplinkSagas } from './deepLinks/workflows';
import { epgSagas } from './epg/workflows';
import { externalEPGSagas } from './externalEPG/workflows';
import { fighterProfileSagas } from './fighterProfile/workflows';
import { licenceSagas } from './licence/workflows';
import { menuSagas } from './menu/workflows';
import { partitionsSagas } from './partitions/workflows';
import { profileSagas } from './profile/workflows';
import { seasonSagas } from './season/workflows';
import { seriesSagas } from './series/workflows';
import { textSagas } from './text/workflows';
import { userProfileSagas } from './userProfile/workflows';
import { viewSagas } from './view/workflows';
import { watchlistSagas } from './watchlist/workflows';

/** The workflows of the slices that are there from the start. */
export const rootSaga = sideBySide([
  ...deeplinkSagas,
  ...textSagas,
  forEachAccount([...licenceSagas, ...partitionsSagas, ...userProfileSagas]),
  forEachViewer([
    ...accountSagas,
    ...epgSagas,
    ...externalEPGSagas,
    ...fighterProfileSagas,
    ...menuSagas,
    ...profileSagas,
    ...seasonSagas,
    ...seriesSagas,
    ...viewSagas,
    ...watchlistSagas,
  ]),
]);
