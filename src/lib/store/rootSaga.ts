import type { Saga } from 'redux-saga';
import { forEachAccount, forEachViewer } from './core/session';
import { combineSagas } from './core/workflows';
import { ofTheAccount, ofTheSet, ofTheViewer } from './slices';

const workflowsOf = (slices: Record<string, { reducer: unknown; workflows?: Saga[] }>) =>
  Object.values(slices).flatMap(({ workflows = [] }) => workflows);

/** The workflows of the slices that are there from the start. */
export const rootSaga = combineSagas([
  ...workflowsOf(ofTheSet),
  forEachAccount(workflowsOf(ofTheAccount)),
  forEachViewer(workflowsOf(ofTheViewer)),
]);
