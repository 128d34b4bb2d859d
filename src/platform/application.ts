/** Starts the client anew, as if it had been closed and opened again. */
export function restart() {
  location.reload();
}

/** Puts another client, served at this address, in the place of the running one. */
export function replaceWith(address: string) {
  location.assign(address);
}
