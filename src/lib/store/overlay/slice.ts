import { creators } from '../core/actions';
import { on, reducerOf } from '../core/reducers';

interface Overlay {
  /** Selects the overlay, usually with a value of `Overlays`. Without it, no overlay is displayed. */
  route?: string;
  payload?: unknown;
  styleOverrides?: object;
}

const action = creators('Overlay');
export const OverlayActions = {
  loadOverlay: action<Overlay>('LOAD_OVERLAY'),
  closeOverlay: action('CLOSE_OVERLAY'),
};

export const overlayReducer = reducerOf<Overlay>(
  {},
  on(OverlayActions.loadOverlay, (_, { route, payload, styleOverrides }) => ({
    route,
    payload,
    styleOverrides,
  })),
  on(OverlayActions.closeOverlay, () => ({})),
);
