/** Time in milliseconds for which a server may fail before it gets fewer requests. */
export const PATIENCE_MS = 10_000;

/**
 * Returns the delay before the next attempt to reach a server that has failed for `duration`
 * milliseconds. The random part prevents all devices from sending their requests at the same moment.
 */
export function getRetryDelay(duration: number): number {
  const delay = duration < PATIENCE_MS ? 1250 : Math.min(Math.max(duration / 10, 2000), 10_000);
  return delay * (0.8 + 0.4 * Math.random());
}

/** Delays the requests of a streaming engine while the server of the stream fails. */
export interface RequestLimiter {
  /** Resolves when the engine may send its next request: at once, or after some seconds. */
  whenAvailable(): Promise<void>;
  /** Call this when a part of a response has arrived, so that a slow request doesn't count as idle time. */
  noteProgress(): void;
  /** Call this when a request has failed. `status` is 0 if there was no response. */
  noteFailedRequest(status: number): void;
  /** Forgets all failures. Call this when a segment of the video has arrived. */
  reset(): void;
}

export function createRequestLimiter() {
  /** Time of the first failure since a segment last arrived. */
  let failingSince: number | undefined;
  /** Time of the engine's latest request. Undefined if there was none since a segment last arrived. */
  let lastRequestAt: number | undefined;
  /** Timer for the next attempt. The engine has to wait while it is set. */
  let timer: ReturnType<typeof setTimeout> | undefined;
  let delayedRequests: (() => void)[] = [];

  /** Lets the engine send requests until the next failure. */
  function retry() {
    clearTimeout(timer);
    timer = undefined;
    const requests = delayedRequests;
    delayedRequests = [];
    for (const send of requests) send();
  }

  function noteProgress() {
    lastRequestAt = performance.now();
  }

  function reset() {
    failingSince = undefined;
    lastRequestAt = undefined;
    retry();
  }

  return {
    retry,
    reset,
    noteProgress,
    /** Whether the latest requests have failed because the server doesn't answer, or with server errors. */
    isServerFailing: () => failingSince !== undefined,
    /** Returns the time since the engine's latest request, in milliseconds, or 0 if it needs no data. */
    getIdleTime: () => (lastRequestAt === undefined ? 0 : performance.now() - lastRequestAt),

    async whenAvailable() {
      if (timer) await new Promise<void>((resolve) => delayedRequests.push(resolve));
      noteProgress();
    },

    noteFailedRequest(status: number) {
      noteProgress();
      // Other errors, such as 404, show that the server works.
      if (status > 0 && status < 500) {
        failingSince = undefined;
        return;
      }
      const now = performance.now();
      failingSince ??= now;
      const duration = now - failingSince;
      // Don't wait for a successful check of the server: requests of the engine may succeed although
      // the check fails.
      if (duration >= PATIENCE_MS) timer ??= setTimeout(retry, getRetryDelay(duration));
    },
  };
}
