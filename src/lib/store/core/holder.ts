import type { Action, Reducer, Store } from 'redux';
import type { Saga } from 'redux-saga';
import type { AppState } from '../slices';
import { forEachViewer } from './session';

export interface AppStore extends Store<AppState, Action> {
  /** The reducers of the slices that were added after start-up. */
  readonly asyncReducers: Record<string, Reducer>;
  injectReducer(key: keyof AppState, reducer: Reducer): void;
  /** Starts a saga, unless one was already started with the same key. */
  injectSaga(key: string, workflow: Saga): void;
}

let appStore: AppStore | undefined;

export function setStore(store: AppStore) {
  appStore = store;
}

/** Returns the Redux store of the client, or undefined before it is created. */
export const getStore = () => appStore;

export function getState(): AppState {
  if (!appStore) throw new Error('The Redux store was used before `createAppStore` was called');
  return appStore.getState();
}

/**
 * Starts the sagas of a slice that is added after start-up. They are restarted when the account or the
 * profile changes.
 */
export function injectGeneratorSaga(key: string, workflows: Saga[]) {
  appStore?.injectSaga(key, forEachViewer(workflows));
}
