/** Time without data, in milliseconds, after which the player checks whether the server answers. */
const FIRST_CHECK_DELAY_MS = 3000;
const CHECK_INTERVAL_MS = 1000;
/**
 * Maximum random delay that is added to the interval between two checks of the server, in milliseconds.
 * It prevents all devices from loading their videos again at the same moment.
 */
const MAX_EXTRA_DELAY_MS = 500;
const ANSWER_TIMEOUT_MS = 3000;
/**
 * Time without data, in milliseconds, after which a message tells the viewer that the video doesn't
 * load. If the server doesn't answer, the message appears earlier.
 */
const MESSAGE_DELAY_MS = 10_000;
/**
 * Number of consecutive failures after which the player gives up a stream, although the server answers.
 * Failures don't count while the server is down.
 */
export const MAX_FAILURES = 3;

interface Options {
  /**
   * Returns the URL of the current stream, and the URLs of the streams that the client plays if the
   * current one fails.
   */
  getAddresses(): { uri: string; alternatives: string[] } | undefined;
  /** Called when the message that explains a long wait has to be displayed or hidden. */
  onChange(): void;
  /** Loads the stream again at the current position. Called when the server answers again. */
  reload(): void;
  /** Gives up the stream, so that the client can try another one. */
  giveUp(): void;
  /**
   * Called regularly while the server answers but the video receives no data. `duration` is the time
   * since data last arrived or the video was last loaded, in milliseconds. Returns whether the video is
   * loaded again.
   */
  onStall?(duration: number): boolean;
}

/** Returns whether the server answers a request for this URL without a server error (5xx). */
export async function isServerUp(address: string): Promise<boolean> {
  try {
    const signal = AbortSignal.timeout(ANSWER_TIMEOUT_MS);
    const { status } = await fetch(address, { method: 'HEAD', cache: 'no-store', signal });
    return status < 500;
  } catch {
    return false;
  }
}

/**
 * Checks the server of a stream while the video waits for data. The streaming engine notices only after
 * its own timeouts that a server is down, and doesn't notice at once that it is back.
 */
export function watchServer(options: Options) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** Identifies the pending check of the server. Replacing this object cancels the check. */
  let currentCheck = {};
  let isWatching = false;
  /**
   * Time at which the viewer began to wait, or at which data last arrived. Infinity while the video
   * isn't waiting.
   */
  let waitingSince = Number.POSITIVE_INFINITY;
  /** Time at which the video last received data or was last loaded. */
  let lastDataAt = 0;
  let isDown = false;
  let isMessageDue = false;
  let failures = 0;
  let maxFailures = MAX_FAILURES;
  let checks = 0;

  function setMessageDue(isDue: boolean) {
    if (isDue === isMessageDue) return;
    isMessageDue = isDue;
    options.onChange();
  }

  function schedule(delay: number) {
    clearTimeout(timer);
    currentCheck = {};
    timer = setTimeout(check, delay);
  }

  function stop(isStillWaiting = false) {
    clearTimeout(timer);
    currentCheck = {};
    isWatching = false;
    isDown = false;
    failures = 0;
    if (isStillWaiting) return;
    waitingSince = Number.POSITIVE_INFINITY;
    setMessageDue(false);
  }

  function giveUp() {
    stop(Boolean(options.getAddresses()?.alternatives.length));
    options.giveUp();
  }

  async function check() {
    const thisCheck = currentCheck;
    const { uri, alternatives } = options.getAddresses() ?? { alternatives: [] };
    if (!uri) return;
    const alternative = alternatives[checks++ % alternatives.length];
    const [hasAnswered, hasAlternative] = await Promise.all([
      isServerUp(uri),
      alternative !== undefined && isServerUp(alternative),
    ]);
    // If only the alternative server answers, check the current server again: the network may have come
    // back between the two requests.
    const isAnswering = hasAnswered || (hasAlternative && (await isServerUp(uri)));
    if (thisCheck !== currentCheck) return;
    const now = performance.now();
    if (!isAnswering && hasAlternative) return giveUp();
    if (!isAnswering || now - waitingSince >= MESSAGE_DELAY_MS) setMessageDue(true);
    if (!isAnswering) {
      isDown = true;
      failures = 0;
    } else if (isDown) {
      if (failures >= maxFailures) return giveUp();
      isDown = false;
      lastDataAt = now;
      options.reload();
    } else if (options.onStall?.(now - lastDataAt)) {
      lastDataAt = now;
    }
    if (thisCheck === currentCheck)
      schedule(CHECK_INTERVAL_MS + Math.random() * MAX_EXTRA_DELAY_MS);
  }

  return {
    isDown: () => isDown,
    isMessageDue: () => isMessageDue,

    /** Starts to check the server. Call this when the video waits for data or is being loaded. */
    start() {
      if (isWatching) return;
      isWatching = true;
      lastDataAt = performance.now();
      waitingSince = Math.min(waitingSince, lastDataAt);
      schedule(FIRST_CHECK_DELAY_MS);
    },

    /**
     * Stops checking the server, for example because the video plays or is paused. With
     * `isStillWaiting`, the message for the viewer stays visible.
     */
    stop,

    noteData() {
      isDown = false;
      failures = 0;
      if (!isWatching) return;
      lastDataAt = performance.now();
      waitingSince = lastDataAt;
      setMessageDue(false);
      schedule(FIRST_CHECK_DELAY_MS);
    },

    /**
     * Handles a failure of the stream: loads the stream again once its server answers, or gives it up
     * after `limit` consecutive failures.
     */
    noteFailure(limit: number) {
      // Ignore further failures until the stream is loaded again: the engine may report several errors
      // for the same problem.
      if (isDown) return;
      isDown = true;
      failures += 1;
      maxFailures = limit;
      waitingSince = Math.min(waitingSince, performance.now());
      isWatching = true;
      schedule(Math.min(failures - 1, MAX_FAILURES) * CHECK_INTERVAL_MS);
    },
  };
}
