import { accountSagas } from './account/workflows';
import { sideBySide } from './core/workflows';
import { partitionsSagas } from './partitions/workflows';
import { profileSagas } from './profile/workflows';
import { userProfileSagas } from './userProfile/workflows';

/** The workflows of the slices that are there from the start. */
export const rootSaga = sideBySide(
  [accountSagas, partitionsSagas, profileSagas, userProfileSagas].flat(),
);
