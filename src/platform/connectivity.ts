import { createListeners } from './listeners';

const changes = createListeners<boolean>();

export const isConnected = () => navigator.onLine;

/**
 * Adds a listener for changes of the connection, which is called with whether the device is online.
 * Returns a function that removes the listener.
 */
export const onConnectivityChange = changes.add;

globalThis.addEventListener?.('online', () => changes.notify(true));
globalThis.addEventListener?.('offline', () => changes.notify(false));
