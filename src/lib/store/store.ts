import { applyMiddleware, combineReducers, compose, legacy_createStore, type Reducer } from 'redux';
import createSagaMiddleware from 'redux-saga';
import { developerToolsCompose } from '../../platform/developerTools';
import { type AppStore, setStore } from './core/holder';
import { rootSaga } from './rootSaga';
import { type AppState, clearPreviousViewer, staticReducers } from './slices';

/**
 * Creates the Redux store of the client. Optional slices are added later, with `injectReducer` and
 * `injectGeneratorSaga`.
 */
export function createAppStore(): AppStore {
  const runner = createSagaMiddleware();
  const asyncReducers: Record<string, Reducer> = {};
  const started = new Set<string>();
  const composeEnhancers = developerToolsCompose<typeof compose>() ?? compose;
  const rootReducer = (): Reducer<AppState> => {
    const reducers = { ...staticReducers, ...asyncReducers };
    const reduce = combineReducers(reducers) as unknown as Reducer<AppState>;
    return (state, action) => reduce(clearPreviousViewer(state, action), action);
  };

  const store: AppStore = {
    ...legacy_createStore(rootReducer(), undefined, composeEnhancers(applyMiddleware(runner))),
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
  setStore(store);
  store.injectSaga('root', rootSaga);
  return store;
}
