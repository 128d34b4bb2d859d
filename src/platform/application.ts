import type { LinkTarget } from './integrations';

interface RestartNote {
  /** The name of the current screen. */
  screen: string;
  /** The viewer who answered "Who's watching?". */
  viewer?: string;
  /** A link that is opened once that question is answered. */
  link?: string;
  /** A screen that is opened once that question is answered. */
  wanted?: LinkTarget;
}

const previous = (globalThis.history?.state as { restart?: RestartNote } | null)?.restart;
// Any other start, also a reload by hand, begins without the note.
if (previous) history.replaceState(null, '');

/** The screen where the client restarted itself. Undefined after any other start. */
export const restartedAt = previous?.screen;

/** Persists when the client restarts itself, also several times in a row, but in no other case. */
export const restartNote: RestartNote = { screen: '', ...previous };

/** Restarts the client. */
export function restart() {
  history.replaceState({ restart: restartNote }, '');
  location.reload();
}

/** Whether the client can be loaded now. Otherwise, a restart would leave nothing on the screen. */
export const isLoadable = () =>
  fetch(location.href, { cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  );

/** Restarts the client if it can be loaded now. */
export async function restartIfPossible() {
  if (await isLoadable()) restart();
}

/** Puts another client, served at this address, in the place of the running one. */
export function replaceWith(address: string) {
  location.assign(address);
}
