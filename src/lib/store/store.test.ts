import { beforeEach, expect, test, vi } from 'vitest';
import { APP_STATES, AppLocusActions } from './appLocus';
import { getState, getStore, injectGeneratorSaga } from './core/holder';
import { createAppStore } from './store';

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
  const started = vi.fn();
  const workflow = function* () {
    yield started();
  };
  injectGeneratorSaga('notes', [workflow, workflow]);
  injectGeneratorSaga('notes', [workflow]);
  expect(started).toHaveBeenCalledTimes(2);
});
