/**
 * Starts a delay, in milliseconds, and returns a function that tells whether the delay is over. Time in
 * standby counts as well. The delay may end early if the device's date is corrected.
 */
export function startDelay(delay: number): () => boolean {
  const startTime = performance.now();
  const startDate = Date.now();
  return () => {
    const dateElapsed = Date.now() - startDate;
    return dateElapsed < 0 || Math.max(dateElapsed, performance.now() - startTime) >= delay;
  };
}

/**
 * Returns a random delay of up to `maxDelay` milliseconds. Use it before requests that all devices of a
 * tenant would otherwise send at the same moment, for example after a network failure.
 */
export const randomDelay = (maxDelay: number) => Math.random() * maxDelay;
