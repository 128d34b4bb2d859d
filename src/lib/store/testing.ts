import { applyMiddleware, combineReducers, legacy_createStore, type Reducer } from 'redux';
import createSagaMiddleware, { END, type Saga } from 'redux-saga';
import { onTestFinished } from 'vitest';
import { REALM } from '../../../demo/records/records';
import { demoForTest } from '../../../demo/testing';
import { errorMiddleware } from '../../foundation/http/client';
import { Http } from '../../foundation/http/Http';
import { $storage, StorageKeys } from '../../foundation/storage';
import { $tokens } from '../../foundation/tokens';
import { restartNote } from '../../platform/application';
import type { AppAction, Creator } from './core/actions';
import { DependencyManager, type ServiceSet } from './core/DependencyManager';
import { combineSagas } from './core/workflows';
import type { AppState } from './slices';

interface Parts {
  reducers?: Record<string, Reducer>;
  workflows?: Saga[];
}

/** Creates a store that contains only the given slices and records all dispatched actions in `sent`. */
export function storeForTest({ reducers = {}, workflows = [] }: Parts) {
  const sent: AppAction[] = [];
  const waiters: { type: string; resolve: (payload: never) => void }[] = [];
  const runner = createSagaMiddleware();
  const reduce = combineReducers({ ...reducers, test: (state = null) => state });
  const store = legacy_createStore(
    reduce as Reducer<unknown, AppAction>,
    applyMiddleware(runner, () => (next) => (action) => {
      const done = next(action);
      const { type, payload } = action as AppAction;
      sent.push(action as AppAction);
      for (const waiter of waiters) if (waiter.type === type) waiter.resolve(payload as never);
      return done;
    }),
  );
  if (workflows.length > 0) {
    runner.run(combineSagas(workflows));
    // Stop the sagas after the test: those that repeat a request until it succeeds would disturb later
    // tests.
    onTestFinished(() => void store.dispatch(END as AppAction));
  }
  return {
    sent,
    dispatch: (action: AppAction) => store.dispatch(action),
    state: () => store.getState() as unknown as AppState,
    /** Resolves with the payload of the next action of this type. */
    next: <Payload>({ type }: Creator<Payload>) =>
      new Promise<Payload>((resolve) => void waiters.push({ type, resolve })),
  };
}

/**
 * Starts the demo service and connects the store to it with the real HTTP client and a signed-in
 * viewer.
 */
export async function serviceForTest(services: Partial<ServiceSet> = {}) {
  const demo = await demoForTest();
  restartNote.recentChanges = undefined;
  await $storage.set(StorageKeys.API_KEY, demo.world.secrets.apiKey);
  await $storage.set(StorageKeys.REALM, REALM);
  await $tokens.begin(await demo.signIn());
  const httpService = new Http({
    baseUrl: `${demo.address}/api/v2`,
    appVersion: '2.7.0 (1fd7575)',
    storageProvider: $storage,
    tokens: $tokens,
  });
  httpService.setMiddlewares({ errorMiddlewares: [httpService.refreshStep, errorMiddleware] });
  DependencyManager.init({
    httpService,
    loggerService: { logMessage: async () => {} },
    realmService: { data: undefined },
    ...services,
  });
  /**
   * Returns the requests that the service received, except sign-ins. Each one looks like "GET
   * /api/v4/content/home?rpp=8".
   */
  const requestLog = () =>
    demo.world.log.entries
      .filter(({ path }) => !path.includes('/login'))
      .map(({ method, path, query }) => {
        const text = new URLSearchParams(query as Record<string, string>).toString();
        return `${method} ${path}${text && `?${text}`}`;
      });
  return { demo, httpService, requestLog };
}
