import { createListeners } from './listeners';

const errors = createListeners<unknown>();

/** Adds a listener for errors that no code has caught, including the errors of rejected promises. */
export const onUncaughtError = errors.add;

// Ignore events without an error. For example, browsers hide the errors of scripts from other hosts.
globalThis.addEventListener?.('error', ({ error }) => {
  if (error) errors.notify(error);
});
globalThis.addEventListener?.('unhandledrejection', ({ reason }) => errors.notify(reason));
