import { createListeners } from './listeners';

const changes = createListeners<boolean>();

export const isConnected = () => navigator.onLine;

/**
 * Adds a listener that is called with true when the device goes online, and with false when it goes
 * offline. Returns a function that removes the listener.
 */
export const onConnectivityChange = changes.add;

globalThis.addEventListener?.('online', () => changes.notify(true));
globalThis.addEventListener?.('offline', () => changes.notify(false));
