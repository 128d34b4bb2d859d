import { beforeEach, expect, test, vi } from 'vitest';
import { APP_STATES, AppLocusActions } from './appLocus';
import { getState, getStore } from './core/holder';
import { createAppStore, injectGeneratorSaga } from './store';

beforeEach(() => {
  createAppStore();
});

test('a slice that is added later leaves the others as they are', () => {
  const store = getStore();
  store?.dispatch(AppLocusActions.setAppLocus({ status: APP_STATES.ACTIVE }));
  store?.injectReducer('notes', (state = ['first'], { type }) =>
    type === 'more' ? [...state, type] : state,
  );
  store?.dispatch({ type: 'more' });
  expect(getState()).toMatchObject({ appLocus: { status: 'active' }, notes: ['first', 'more'] });
});

test('workflows under one key start once, however often they are added', () => {
  const store = createAppStore();
  const started = vi.fn();
  const workflow = function* () {
    yield started();
  };
  injectGeneratorSaga(store, 'notes', [workflow, workflow]);
  injectGeneratorSaga(store, 'notes', [workflow]);
  expect(started).toHaveBeenCalledTimes(2);
});
