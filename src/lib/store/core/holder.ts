import type { Action, Reducer, Store } from 'redux';
import type { Saga } from 'redux-saga';
import type { AppState } from '../slices';
import { forEachViewer } from './session';

export interface AppStore extends Store<AppState, Action> {
  /** The slices that were added while the client runs. */
  readonly asyncReducers: Record<string, Reducer>;
  injectReducer(key: keyof AppState, reducer: Reducer): void;
  /** Starts a workflow once: a second one under the same key is left alone. */
  injectSaga(key: string, workflow: Saga): void;
}

let held: AppStore | undefined;

export function setStore(store: AppStore) {
  held = store;
}

/** The client's one store, or nothing before start-up has made it. */
export const getStore = () => held;

export function getState(): AppState {
  if (!held) throw new Error('The store was asked for before it was made');
  return held.getState();
}

/** Starts the workflows of a slice that was added while the client runs. */
export function injectGeneratorSaga(key: string, workflows: Saga[]) {
  held?.injectSaga(key, forEachViewer(workflows));
}
