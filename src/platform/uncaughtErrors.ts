import { createListeners } from './listeners';

const errors = createListeners<unknown>();

/** Told of every error that nobody caught, also of one that a promise ended with. */
export const onUncaughtError = errors.add;

// Without an error the event is a notice of the engine's own, or hides what a foreign script did.
globalThis.addEventListener?.('error', ({ error }) => {
  if (error) errors.notify(error);
});
globalThis.addEventListener?.('unhandledrejection', ({ reason }) => errors.notify(reason));
