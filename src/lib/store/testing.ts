import { applyMiddleware, combineReducers, legacy_createStore, type Reducer } from 'redux';
import createSagaMiddleware, { END, type Saga } from 'redux-saga';
import { onTestFinished } from 'vitest';
import { REALM } from '../../../demo/records/records';
import { demoForTest } from '../../../demo/testing';
import { errorMiddleware } from '../../foundation/http/client';
import { Http } from '../../foundation/http/Http';
import { $storage, StorageKeys } from '../../foundation/storage';
import { $tokens } from '../../foundation/tokens';
import type { AppAction, Creator } from './core/actions';
import { DependencyManager, type ServiceSet } from './core/DependencyManager';
import { combineSagas } from './core/workflows';
import type { AppState } from './slices';

interface Parts {
  reducers?: Record<string, Reducer>;
  workflows?: Saga[];
}

/** A store with these slices alone, which remembers every action that it was sent. */
export function storeForTest({ reducers = {}, workflows = [] }: Parts) {
  const sent: AppAction[] = [];
  const waiting: { type: string; resolve: (payload: never) => void }[] = [];
  const runner = createSagaMiddleware();
  const reduce = combineReducers({ ...reducers, test: (state = null) => state });
  const store = legacy_createStore(
    reduce as Reducer<unknown, AppAction>,
    applyMiddleware(runner, () => (next) => (action) => {
      const done = next(action);
      const { type, payload } = action as AppAction;
      sent.push(action as AppAction);
      for (const one of waiting) if (one.type === type) one.resolve(payload as never);
      return done;
    }),
  );
  if (workflows.length > 0) {
    runner.run(combineSagas(workflows));
    // Those that ask until they are answered would go on during other tests.
    onTestFinished(() => void store.dispatch(END as AppAction));
  }
  return {
    sent,
    dispatch: (action: AppAction) => store.dispatch(action),
    state: () => store.getState() as unknown as AppState,
    /** The payload of the next action of this kind. */
    next: <Payload>({ type }: Creator<Payload>) =>
      new Promise<Payload>((resolve) => void waiting.push({ type, resolve })),
  };
}

/** The demo service behind the state library, with the very client that the television has. */
export async function serviceForTest(services: Partial<ServiceSet> = {}) {
  const demo = await demoForTest();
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
  /** What the service was asked, as "GET /api/v4/content/home?rpp=8". */
  const asked = () =>
    demo.world.log.entries
      .filter(({ path }) => !path.includes('/login'))
      .map(({ method, path, query }) => {
        const text = new URLSearchParams(query as Record<string, string>).toString();
        return `${method} ${path}${text && `?${text}`}`;
      });
  return { demo, httpService, asked };
}
