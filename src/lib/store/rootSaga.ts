import type { Saga } from 'redux-saga';
import { forEachAccount, forEachViewer } from './core/session';
import { combineSagas } from './core/workflows';
import { accountSlices, deviceSlices, profileSlices } from './slices';

const sagasOf = (slices: Record<string, { reducer: unknown; workflows?: Saga[] }>) =>
  Object.values(slices).flatMap(({ workflows = [] }) => workflows);

/** Runs the sagas of all slices that exist from the start. */
export const rootSaga = combineSagas([
  ...sagasOf(deviceSlices),
  forEachAccount(sagasOf(accountSlices)),
  forEachViewer(sagasOf(profileSlices)),
]);
