import { createListeners } from './listeners';

/** Active: in front and in use. Inactive: seen, but something else has the keys. */
export type AppState = 'active' | 'inactive' | 'background';

const changes = createListeners<AppState>();

let current: AppState = 'active';

function read(): AppState {
  if (document.visibilityState === 'hidden') return 'background';
  if (document.hasFocus()) return 'active';
  // Seen again but still without the keys, it is on its way back to the front.
  return current === 'background' ? current : 'inactive';
}

if (globalThis.document) current = read();

export const appState = (): AppState => current;

/** Told of changes only, never of a state that holds already. */
export const onAppStateChange = changes.add;

function follow() {
  const next = read();
  if (next === current) return;
  current = next;
  changes.notify(next);
}

globalThis.document?.addEventListener('visibilitychange', follow);
globalThis.addEventListener?.('focus', follow);
globalThis.addEventListener?.('blur', follow);
