// It goes with the page: not even a reload by hand finds it twice.
const NOTE = 'restarted';

/** Whether the client has started itself anew, in the middle of what the viewer was doing. */
export const wasRestarted = globalThis.history?.state === NOTE;
if (wasRestarted) history.replaceState(null, '');

/** Starts the client anew. */
export function restart() {
  history.replaceState(NOTE, '');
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
