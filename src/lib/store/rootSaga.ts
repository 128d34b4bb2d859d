import type { Saga } from 'redux-saga';
import { forEachAccount, forEachViewer } from './core/session';
import { sideBySide } from './core/workflows';
import { ofTheAccount, ofTheSet, ofTheViewer } from './slices';

const workflowsOf = (slices: Record<string, { reducer: unknown; workflows?: Saga[] }>) =>
  Object.values(slices).flatMap(({ workflows = [] }) => workflows);

/** The workflows of the slices that are there from the start. */
export const rootSaga = sideBySide([
  ...workflowsOf(ofTheSet),
  forEachAccount(workflowsOf(ofTheAccount)),
  forEachViewer(workflowsOf(ofTheViewer)),
]);
