import { creators } from '../core/actions';
import { on, reducerOf } from '../core/reducers';

interface Overlay {
  /** Names the overlay; without a route none is shown. */
  route?: string;
  payload?: unknown;
  styleOverrides?: object;
}

const action = creators('Overlay');
export const OverlayActions = {
  loadOverlay: action<Overlay>('LOAD_OVERLAY'),
  closeOverlay: action('CLOSE_OVERLAY'),
};

/** What lies over the screen. */
export const overlayReducer = reducerOf<Overlay>(
  {},
  on(OverlayActions.loadOverlay, (_, { route, payload, styleOverrides }) => ({
    route,
    payload,
    styleOverrides,
  })),
  on(OverlayActions.closeOverlay, () => ({})),
);
