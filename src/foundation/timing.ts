/**
 * Starts a delay, in milliseconds, and returns a function that says whether it is over. It is for delays
 * that may span a night: the monotonic clock can stop in standby, and the date can be corrected at any
 * time. The delay is therefore over when either clock says so, and when the date lies before its start.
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
 * Returns a random delay up to this one, in milliseconds. Use it before requests that all devices of a
 * tenant would otherwise send at the same moment, such as after a network failure.
 */
export const spread = (maxDelay: number) => Math.random() * maxDelay;
