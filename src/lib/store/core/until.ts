import type { AppState } from '../slices';
import { getStore } from './holder';

/** Waits for something that the store tells of, or that changes with it. */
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
