/** Starts the client anew, as if it had been closed and opened again. */
export function restart() {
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
