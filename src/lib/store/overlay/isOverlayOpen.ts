import { getStore } from '../core/holder';

/** Whether any overlay is open, no matter which component opened it. */
export function isOverlayOpen(): boolean {
  const { route, payload } = getStore()?.getState().overlay ?? {};
  return Boolean(route || payload);
}
