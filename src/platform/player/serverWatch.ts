/** Time without data, in milliseconds, after which the server of a waiting video is checked. */
const FIRST_CHECK_DELAY_MS = 3000;
const CHECK_INTERVAL_MS = 1000;
/** Random part of each interval, so that devices don't all reload when a server is back. */
const MAX_EXTRA_DELAY_MS = 500;
const ANSWER_TIMEOUT_MS = 3000;
/** Time without data after which the viewer is shown a message, whether or not the server answers. */
const MESSAGE_DELAY_MS = 10_000;
/** Failures in a row of a stream whose server answers, after which another stream is tried. */
export const MAX_FAILURES = 3;

interface Options {
  /** Address of the stream that the video waits for, and of those that the client would play instead. */
  getAddresses(): { uri: string; alternatives: string[] } | undefined;
  /** Called when a message for the viewer becomes due or is no longer due. */
  onChange(): void;
  /** Called when the server answers again. Loads the stream at the place where the viewer is. */
  reload(): void;
  /** Called when another stream has to be tried. */
  abandon(): void;
  /**
   * Called while the server answers and no data comes, with the time since the last data or load, in
   * milliseconds. Returns whether it has loaded the stream again.
   */
  onSilence?(duration: number): boolean;
}

/** Returns whether a server answers a request for this address, other than with an error of its own. */
export async function isUp(address: string): Promise<boolean> {
  try {
    const signal = AbortSignal.timeout(ANSWER_TIMEOUT_MS);
    const { status } = await fetch(address, { method: 'HEAD', cache: 'no-store', signal });
    return status < 500;
  } catch {
    return false;
  }
}

/**
 * Checks the server of a stream while the video waits for data. An engine notices only after its own timeouts
 * that a server doesn't answer, and can't tell that it answers again.
 */
export function watchServer(options: Options) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** Replaced when the result of a pending check no longer matters. */
  let turn = {};
  let isWatching = false;
  /** When the viewer began to wait, or the video last received data. */
  let waitingSince = Number.POSITIVE_INFINITY;
  /** When the video last received data, or was last loaded. */
  let silentSince = 0;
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
    turn = {};
    timer = setTimeout(check, delay);
  }

  function stop(isStillWaiting = false) {
    clearTimeout(timer);
    turn = {};
    isWatching = false;
    isDown = false;
    failures = 0;
    if (isStillWaiting) return;
    waitingSince = Number.POSITIVE_INFINITY;
    setMessageDue(false);
  }

  function abandon() {
    stop(Boolean(options.getAddresses()?.alternatives.length));
    options.abandon();
  }

  async function check() {
    const own = turn;
    const { uri, alternatives } = options.getAddresses() ?? { alternatives: [] };
    if (!uri) return;
    const alternative = alternatives[checks++ % alternatives.length];
    const [hasAnswered, hasAlternative] = await Promise.all([
      isUp(uri),
      alternative !== undefined && isUp(alternative),
    ]);
    // The server may have come back between these two requests: ask it again.
    const isAnswering = hasAnswered || (hasAlternative && (await isUp(uri)));
    if (own !== turn) return;
    const now = performance.now();
    if (!isAnswering && hasAlternative) return abandon();
    if (!isAnswering || now - waitingSince >= MESSAGE_DELAY_MS) setMessageDue(true);
    if (!isAnswering) {
      isDown = true;
      failures = 0;
    } else if (isDown) {
      if (failures >= maxFailures) return abandon();
      isDown = false;
      silentSince = now;
      options.reload();
    } else if (options.onSilence?.(now - silentSince)) {
      silentSince = now;
    }
    if (own === turn) schedule(CHECK_INTERVAL_MS + Math.random() * MAX_EXTRA_DELAY_MS);
  }

  return {
    isDown: () => isDown,
    isMessageDue: () => isMessageDue,

    /** Starts checking. The video has to wait, or is being loaded. */
    start() {
      if (isWatching) return;
      isWatching = true;
      silentSince = performance.now();
      waitingSince = Math.min(waitingSince, silentSince);
      schedule(FIRST_CHECK_DELAY_MS);
    },

    /**
     * Stops checking: the video plays, is paused, or another one takes its place. The message stays if the
     * viewer is still waiting, now for another source of the same video.
     */
    stop,

    noteData() {
      isDown = false;
      failures = 0;
      if (!isWatching) return;
      silentSince = performance.now();
      waitingSince = silentSince;
      setMessageDue(false);
      schedule(FIRST_CHECK_DELAY_MS);
    },

    /**
     * Called when a stream failed. It is loaded again once its server answers, or abandoned after `limit` failures
     * in a row although the server answers.
     */
    noteFailure(limit: number) {
      // Wait for the pending check: the engine may fail several times until then.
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
