import type { LinkTarget } from './integrations';

/** A changed field of a record of the service, whose responses may still lack the change. */
export interface RecentChange {
  /** The account or the profile that the record belongs to. */
  owner: string;
  key: string;
  /** The name of the field, after the names of the records that contain it. */
  path: string[];
  value: unknown;
  /** The values that the field had before, each with the time at which it was replaced. */
  replaced: { value: unknown; time: number }[];
  time: number;
  isLasting?: boolean;
  /** The addresses whose responses have already contained the change. */
  seenAt: string[];
  /** The record of an entry that was added to a list. */
  entry?: object;
}

interface RestartNote {
  /** Name of the screen that is displayed when the client restarts. */
  screen: string;
  /** Id of the profile that was chosen under "Who's watching?". */
  viewer?: string;
  /** Link to a video that isn't open yet. The client opens the link again after the restart. */
  link?: string;
  /** Screen to open once a profile has been chosen. */
  wanted?: LinkTarget;
  recentChanges?: RecentChange[];
}

const previous = (globalThis.history?.state as { restart?: RestartNote } | null)?.restart;
// Remove the data from the browser's history once it is read. Otherwise, the client would use it again
// when the viewer reloads the page.
if (previous) history.replaceState(null, '');

/** The screen where the client restarted itself. Undefined after any other start. */
export const restartedAt = previous?.screen;

/**
 * Data that the client passes to itself when it restarts. The data is lost when the client is closed.
 */
export const restartNote: RestartNote = { screen: '', ...previous };

/** Restarts the client by reloading the page. The data in `restartNote` is kept. */
export function restart() {
  history.replaceState({ restart: restartNote }, '');
  location.reload();
}

/**
 * Whether the client's page can be loaded at the moment. Check this before a restart, which would
 * otherwise leave an empty screen.
 */
export const isLoadable = () =>
  fetch(location.href, { cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  );

export async function restartIfPossible() {
  if (await isLoadable()) restart();
}

/** Leaves this client and opens another one at the given address. */
export function replaceWith(address: string) {
  location.assign(address);
}
