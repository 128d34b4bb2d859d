import { creators } from './core/actions';
import { on, reducerOf } from './core/reducers';

export interface CurrentRoute {
  name?: string;
  params?: object;
}

interface CurrentRouteState {
  currentRoute: CurrentRoute | undefined;
}

const action = creators('CurrentRoute');
export const CurrentRouteActions = {
  setCurrentRoute: action<CurrentRoute>('SET'),
};

/** Stores the current screen of the root navigator, for code that has no access to the navigator. */
export const currentRouteReducer = reducerOf<CurrentRouteState>(
  { currentRoute: undefined },
  on(CurrentRouteActions.setCurrentRoute, (_, currentRoute) => ({ currentRoute })),
);
