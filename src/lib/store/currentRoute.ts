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

/** The root route on the screen, for whoever cannot ask the navigator. */
export const currentRouteReducer = reducerOf<CurrentRouteState>(
  { currentRoute: undefined },
  on(CurrentRouteActions.setCurrentRoute, (_, currentRoute) => ({ currentRoute })),
);
