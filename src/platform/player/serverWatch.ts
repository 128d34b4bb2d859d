/** Time without data, in milliseconds, after which the server of a waiting video is checked. */
const FIRST_CHECK_DELAY_MS = 3000;
const CHECK_INTERVAL_MS = 1000;
/** Random part of each interval, so that devices don't all reload when a server is back. */
const MAX_EXTRA_DELAY_MS = 500;
const ANSWER_TIMEOUT_MS = 3000;
/** Time without data after which the viewer is shown a message, whether or not the server answers. */
const MESSAGE_DELAY_MS = 10_000;
/** Failures of a stream whose server answers, after which the stream is abandoned. */
const MAX_FAILURES = 3;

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
  /** When the video began to wait, or last received data. */
  let waitingSince = 0;
  let silentSince = 0;
  let isDown = false;
  let isMessageDue = false;
  let failures = 0;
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

  function end() {
    clearTimeout(timer);
    turn = {};
    isWatching = false;
    isDown = false;
    failures = 0;
    setMessageDue(false);
  }

  function abandon() {
    end();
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
      if (failures >= MAX_FAILURES) return abandon();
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
      waitingSince = silentSince;
      schedule(FIRST_CHECK_DELAY_MS);
    },

    /** Stops checking: the video plays, is paused, or another one takes its place. */
    end,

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
     * Called when a stream failed. It is loaded again once its server answers, or abandoned if the server
     * answers now and another load is pointless.
     */
    noteFailure(isWorthRetrying = true) {
      failures = isWorthRetrying || isDown ? failures + 1 : MAX_FAILURES;
      isDown = true;
      if (!isWatching) waitingSince = performance.now();
      isWatching = true;
      schedule(failures > 1 ? CHECK_INTERVAL_MS : 0);
    },
  };
}
