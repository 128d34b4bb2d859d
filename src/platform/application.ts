/** Starts the client anew, as if it had been closed and opened again. */
export function restart() {
  location.reload();
}

/** Leaves the client for the set's own home screen; from there the viewer can open it again. */
export function exit() {
  location.assign('/home-screen.html');
}
