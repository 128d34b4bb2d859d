import { createListeners } from './listeners';

const changes = createListeners<boolean>();

export const isConnected = () => navigator.onLine;

/** Calls a function with whether the device is online, at each change. Returns a function that unsubscribes it. */
export const onConnectivityChange = changes.add;

globalThis.addEventListener?.('online', () => changes.notify(true));
globalThis.addEventListener?.('offline', () => changes.notify(false));
