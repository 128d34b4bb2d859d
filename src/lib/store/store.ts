import { applyMiddleware, combineReducers, compose, legacy_createStore, type Reducer } from 'redux';
import createSagaMiddleware, { type Saga } from 'redux-saga';
import { all, call } from 'redux-saga/effects';
import { type AppStore, holdStore } from './core/holder';
import { type AppState, staticReducers } from './slices';

/** Makes the one store of the client; slices that a screen alone needs are added with it. */
export function createAppStore(): AppStore {
  const runner = createSagaMiddleware();
  const asyncReducers: Record<string, Reducer> = {};
  const started = new Set<string>();
  const rootReducer = () =>
    combineReducers({ ...staticReducers, ...asyncReducers }) as unknown as Reducer<AppState>;

  const store: AppStore = {
    ...legacy_createStore(rootReducer(), undefined, compose(applyMiddleware(runner))),
    asyncReducers,
    injectReducer(key, reducer) {
      asyncReducers[key] = reducer;
      store.replaceReducer(rootReducer());
    },
    injectSaga(key, workflow) {
      if (started.has(key)) return;
      started.add(key);
      runner.run(workflow);
    },
  };
  holdStore(store);
  return store;
}

/** Runs a slice's workflows side by side, under one key. */
export function injectGeneratorSaga(store: AppStore, key: string, workflows: Saga[]) {
  store.injectSaga(key, function* () {
    yield all(workflows.map((workflow) => call(workflow)));
  });
}
