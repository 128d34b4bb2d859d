/** For the next start. It goes with the page: not even a reload by hand finds it twice. */
interface Note {
  restartedAt: string;
}

/** Where the viewer was when the client started itself anew; nothing after any other start. */
export const restartedAt = (globalThis.history?.state as Partial<Note> | null)?.restartedAt;
if (restartedAt !== undefined) history.replaceState(null, '');

let place = '';

/** Keeps in mind where the viewer is, by a name that the next start understands. */
export function notePlace(name: string) {
  place = name;
}

/** Starts the client anew. */
export function restart() {
  history.replaceState({ restartedAt: place } satisfies Note, '');
  location.reload();
}

/** The same, unless the client cannot be had now: then nothing would be left on the screen. */
export async function restartIfPossible() {
  const answer = await fetch(location.href, { cache: 'no-store' }).catch(() => undefined);
  if (answer?.ok) restart();
}

/** Puts another client, served at this address, in the place of the running one. */
export function replaceWith(address: string) {
  location.assign(address);
}
