import { accountSagas } from './account/workflows';
import { sideBySide } from './core/workflows';
import { deeplinkSagas } from './deepLinks/workflows';
import { fighterProfileSagas } from './fighterProfile/workflows';
import { menuSagas } from './menu/workflows';
import { partitionsSagas } from './partitions/workflows';
import { profileSagas } from './profile/workflows';
import { textSagas } from './text/workflows';
import { userProfileSagas } from './userProfile/workflows';

/** The workflows of the slices that are there from the start. */
export const rootSaga = sideBySide([
  ...accountSagas,
  ...deeplinkSagas,
  ...fighterProfileSagas,
  ...menuSagas,
  ...partitionsSagas,
  ...profileSagas,
  ...userProfileSagas,
  ...textSagas,
]);
