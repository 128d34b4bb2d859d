import { listenersOf } from './listeners';

const changes = listenersOf<boolean>();

export const isConnected = () => navigator.onLine;

/** Told whether the set is connected, at each change. */
export const onConnectivityChange = changes.add;

globalThis.addEventListener?.('online', () => changes.tell(true));
globalThis.addEventListener?.('offline', () => changes.tell(false));
