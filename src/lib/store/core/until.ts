import type { AppState } from '../slices';
import { getStore } from './holder';

/**
 * Returns a promise that resolves once the condition is true. The condition is checked now and after
 * every action of the Redux store.
 */
export const until = (holds: (state: AppState) => boolean) =>
  new Promise<void>((resolve) => {
    const store = getStore();
    if (!store || holds(store.getState())) return resolve();
    const stop = store.subscribe(() => {
      if (!holds(store.getState())) return;
      stop();
      resolve();
    });
  });
