import { creators } from './core/actions';
import { on, reducerOf } from './core/reducers';

/** The application states that the device can report. */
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

/** Stores whether the client is in the foreground or in the background. */
export const appLocusReducer = reducerOf<AppLocus>(
  initialState,
  on(AppLocusActions.setAppLocus, (_, { status }) => ({ status })),
  on(AppLocusActions.clearAppLocus, () => initialState),
);
