import { NetworkStatus, VisibilityStatus } from '../../platform/integrations';
import { creators } from './core/actions';
import { on, reducerOf } from './core/reducers';

interface AppLifecycle {
  visibilityStatus: VisibilityStatus;
  networkStatus: NetworkStatus;
}

const action = creators('AppLifecycle');
export const AppLifecycleActions = {
  setAppVisibilityStatus: (visibilityStatus: VisibilityStatus) =>
    setVisibility({ visibilityStatus }),
  setAppNetworkStatus: (networkStatus: NetworkStatus) => setNetwork({ networkStatus }),
  resetAppLifecycleState: () => reset({}),
};
const setVisibility = action<Pick<AppLifecycle, 'visibilityStatus'>>('SET_VISIBILITY_STATUS');
const setNetwork = action<Pick<AppLifecycle, 'networkStatus'>>('SET_NETWORK_STATUS');
const reset = action<object>('RESET_STATE');

const initialState: AppLifecycle = {
  visibilityStatus: VisibilityStatus.VISIBLE,
  networkStatus: NetworkStatus.CONNECTED,
};

/**
 * Stores whether the client is visible and connected. Android TV doesn't report changes, so the initial
 * values stay there.
 */
export const appLifecycleReducer = reducerOf<AppLifecycle>(
  initialState,
  on(setVisibility, (state, { visibilityStatus }) => ({ ...state, visibilityStatus })),
  on(setNetwork, (state, { networkStatus }) => ({ ...state, networkStatus })),
  on(reset, () => ({ ...initialState })),
);
