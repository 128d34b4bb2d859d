import { beforeEach, expect, test, vi } from 'vitest';
import { createClientStore } from '../../../test/clientStore';
import { APP_STATES, AppLocusActions } from './appLocus';
import { creators } from './core/actions';
import { getState, getStore, injectGeneratorSaga } from './core/holder';
import { on, reducerOf } from './core/reducers';
import { SessionActions } from './core/session';
import { every } from './core/workflows';
import { UserProfileActions } from './userProfile/actions';

const action = creators('Test');

beforeEach(() => {
  createClientStore();
});

test('adding a slice keeps the state of the others', () => {
  const store = getStore();
  store?.dispatch(AppLocusActions.setAppLocus({ status: APP_STATES.ACTIVE }));
  store?.injectReducer('upcoming', (state = ['first'], { type }) =>
    type === 'more' ? [...state, type] : state,
  );
  store?.dispatch({ type: 'more' });
  expect(getState()).toMatchObject({ appLocus: { status: 'active' }, upcoming: ['first', 'more'] });
});

test('sagas that are added several times with the same key start only once', () => {
  const started = vi.fn();
  const workflow = function* () {
    yield started();
  };
  injectGeneratorSaga('notes', [workflow, workflow]);
  injectGeneratorSaga('notes', [workflow]);
  expect(started).toHaveBeenCalledTimes(2);
});

test.each([
  ['account', SessionActions.accountChanged({ sub: 'ada' }), undefined],
  ['profile', SessionActions.profileChanged({ sub: 'robin' }), '4711'],
])(
  'a change of %s clears the data of the previous one and drops its pending responses',
  async (_, change, pin) => {
    const store = getStore();
    const slow = action<string>('SLOW');
    const received = action<string>('CAME');
    const answers = new Map<string, () => void>();
    store?.injectReducer(
      'upNext',
      reducerOf<string[]>(
        [],
        on(received, (rows, row) => [...rows, row]),
      ),
    );
    injectGeneratorSaga('rows', [
      every(slow, {
        request: (row) => new Promise<void>((resolve) => void answers.set(row, resolve)),
        success: (_, row) => received(row),
      }),
    ]);
    store?.dispatch(AppLocusActions.setAppLocus({ status: APP_STATES.ACTIVE }));
    store?.dispatch(UserProfileActions.setPinSuccess({ pin: '4711' }));
    store?.dispatch(received('seen'));
    store?.dispatch(slow('late'));

    store?.dispatch(change);
    store?.dispatch(slow('new'));
    for (const answer of answers.values()) answer();
    await vi.waitFor(() => expect(getState()).toMatchObject({ upNext: ['new'] }));
    expect(getState()).toMatchObject({
      appLocus: { status: 'active' },
      authentication: { session: { user: change.payload } },
    });
    expect(getState().userProfile.pin).toBe(pin);
  },
);
