import { creators } from './core/actions';
import { on, reducerOf } from './core/reducers';

/** What the set calls the states of an application. */
export const APP_STATES = {
  ACTIVE: 'active',
  BACKGROUND: 'background',
  INACTIVE: 'inactive',
  UNKNOWN: 'unknown',
  EXTENSTION: 'extension',
} as const;
export type AppStatus = (typeof APP_STATES)[keyof typeof APP_STATES];

interface AppLocus {
  status: AppStatus | null;
}

const action = creators('AppLocus');
export const AppLocusActions = {
  setAppLocus: action<{ status: AppStatus }>('SET'),
  clearAppLocus: action('CLEAR'),
};

const initialState: AppLocus = { status: null };

/** Where the client is: in front of the viewer or behind something else. */
export const appLocusReducer = reducerOf<AppLocus>(
  initialState,
  on(AppLocusActions.setAppLocus, (_, { status }) => ({ status })),
  on(AppLocusActions.clearAppLocus, () => initialState),
);
