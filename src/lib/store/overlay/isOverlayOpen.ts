import { getStore } from '../core/holder';

/** Whether something lies over the screens, whoever opened it. */
export function isOverlayOpen(): boolean {
  const { route, payload } = getStore()?.getState().overlay ?? {};
  return Boolean(route || payload);
}
