/** Calls a function in the first frame after a delay in milliseconds. */
export function deferredFrame(callback: () => void, delay = 0) {
  setTimeout(() => requestAnimationFrame(callback), delay);
}
