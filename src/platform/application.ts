import { isAndroid } from './detection';

/** Starts the client anew, as if it had been closed and opened again. */
export function restart() {
  location.reload();
}

/** Leaves the client for the set's own home screen; from there the viewer can open it again. */
export function exit() {
  location.assign('/home-screen.html');
}

/** Puts another client, served at this address, in the place of the running one. */
export function replaceWith(address: string) {
  location.assign(address);
}

/** Colours what shows while the client draws nothing yet. */
export function setBackgroundColor(color: string) {
  if (isAndroid) console.warn('KTXGeneralNative.setBackgroundColor not implemented');
  else document.body.style.backgroundColor = color;
}
