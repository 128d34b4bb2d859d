/** Runs something in the first frame after so many milliseconds. */
export function deferredFrame(callback: () => void, delay = 0) {
  setTimeout(() => requestAnimationFrame(callback), delay);
}
