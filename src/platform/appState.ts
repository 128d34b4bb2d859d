import { createListeners } from './listeners';

/**
 * The state of the client. `active`: visible, and receives the key presses. `inactive`: visible, while
 * something else receives them. `background`: not visible.
 */
export type AppState = 'active' | 'inactive' | 'background';

const changes = createListeners<AppState>();

let current: AppState = 'active';

function getState(): AppState {
  if (document.visibilityState === 'hidden') return 'background';
  if (document.hasFocus()) return 'active';
  // When a page becomes visible again, keep the state `background` until the page also has the focus.
  return current === 'background' ? current : 'inactive';
}

if (globalThis.document) current = getState();

export const appState = (): AppState => current;

/**
 * Adds a listener that is called when the state changes. Returns a function that removes the listener.
 */
export const onAppStateChange = changes.add;

function updateState() {
  const next = getState();
  if (next === current) return;
  current = next;
  changes.notify(next);
}

globalThis.document?.addEventListener('visibilitychange', updateState);
globalThis.addEventListener?.('focus', updateState);
globalThis.addEventListener?.('blur', updateState);
