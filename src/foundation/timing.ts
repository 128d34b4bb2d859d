/**
 * Starts a delay, in milliseconds, and returns a function that tells whether the delay is over. Use it
 * for delays that may include a night in standby: the monotonic clock can stop there, and the date can
 * be corrected at any time. The delay is over as soon as one of the two clocks says so, or if the date
 * was set back to a time before the start.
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
