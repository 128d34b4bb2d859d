import { onConnectivityChange } from '../connectivity';
import { onRemoteEvent } from '../remote';
import { createRequestLimiter, getRetryDelay, PATIENCE_MS } from './requestLimiter';

/** Time without data, in milliseconds, after which the player checks whether the server answers. */
const FIRST_CHECK_DELAY_MS = 3000;
/** Time without an answer, in milliseconds, after which a server counts as down. */
const ANSWER_TIMEOUT_MS = 3000;
/**
 * Time in milliseconds for which a late answer is still accepted. It is as long as the timeout of the
 * streaming engines, which can also play a stream whose server is slow.
 */
const LATE_ANSWER_TIMEOUT_MS = 10_000;
/**
 * Time after which a video that waits for data is loaded again if its engine sends no requests, in
 * milliseconds. It is longer than the engines wait for an answer.
 */
const MAX_IDLE_MS = 25_000;
/** Minimum time between two checks, in milliseconds, even if the viewer keeps pressing keys. */
const MIN_INTERVAL_MS = 1000;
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
  /**
   * Loads the stream again at the current position. Called when the server answers again, or when the
   * streaming engine has stopped sending requests.
   */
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
async function isServerUp(address: string, timeout = ANSWER_TIMEOUT_MS): Promise<boolean> {
  try {
    const signal = AbortSignal.timeout(timeout);
    // Use GET like the player: some servers don't allow the client to read responses to HEAD.
    const { status, body } = await fetch(address, { cache: 'no-store', signal });
    body?.cancel().catch(() => {});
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
  let isChecking = false;
  let lastCheckAt = Number.NEGATIVE_INFINITY;
  let isWatching = false;
  /**
   * Time at which the viewer began to wait, or at which data last arrived. Infinity while the video
   * isn't waiting.
   */
  let waitingSince = Number.POSITIVE_INFINITY;
  /** Time at which the video last received data or was last loaded. */
  let lastDataAt = 0;
  let isDown = false;
  /** Whether the stream has failed, so that it has to be loaded again. */
  let hasFailed = false;
  let isMessageDue = false;
  let failures = 0;
  let maxFailures = MAX_FAILURES;
  let checks = 0;

  const requestLimiter = createRequestLimiter();

  function setMessageDue(isDue: boolean) {
    if (isDue === isMessageDue) return;
    isMessageDue = isDue;
    options.onChange();
  }

  const getSilence = () => performance.now() - waitingSince;

  function cancelCheck() {
    clearTimeout(timer);
    isChecking = false;
    currentCheck = {};
  }

  function schedule(delay: number) {
    cancelCheck();
    timer = setTimeout(check, delay);
  }

  /** Checks a server that is down without waiting for the next regular check. */
  function checkNow() {
    if (isChecking || !isDown) return;
    schedule(Math.max(lastCheckAt + MIN_INTERVAL_MS - performance.now(), 0));
  }

  function stop(isStillWaiting = false) {
    cancelCheck();
    isWatching = false;
    isDown = false;
    hasFailed = false;
    failures = 0;
    if (!isStillWaiting) {
      waitingSince = Number.POSITIVE_INFINITY;
      setMessageDue(false);
    }
  }

  function reset(isStillWaiting = false) {
    requestLimiter.reset();
    stop(isStillWaiting);
  }

  function giveUp() {
    reset(Boolean(options.getAddresses()?.alternatives.length));
    options.giveUp();
  }

  function reload() {
    hasFailed = false;
    lastDataAt = performance.now();
    options.reload();
  }

  /** Returns the URLs of the streams whose servers the next check asks. */
  function chooseAddresses(uri: string, alternatives: string[]) {
    const count = checks++;
    if (alternatives.length === 0) return { current: uri };
    if (getSilence() < PATIENCE_MS) {
      return { current: uri, alternative: alternatives[count % alternatives.length] };
    }
    // Take turns, because the streams may have the same server.
    return count % 2 === 0
      ? { current: uri }
      : { alternative: alternatives[(count >> 1) % alternatives.length] };
  }

  async function check() {
    const { uri, alternatives } = options.getAddresses() ?? { alternatives: [] };
    if (!uri) return;
    const thisCheck = currentCheck;
    isChecking = true;
    lastCheckAt = performance.now();
    const { current, alternative } = chooseAddresses(uri, alternatives);
    const alternativeAnswer = alternative !== undefined && isServerUp(alternative);
    // Don't wait for the alternative server if the current one answers.
    let isAnswering = current !== undefined && (await isAnsweringInTime(current));
    const hasAlternative = !isAnswering && (await alternativeAnswer);
    // If only the alternative server answers, check the current server again: the network may have come
    // back between the two requests.
    if (hasAlternative) isAnswering = await isServerUp(uri);
    if (thisCheck !== currentCheck) return;
    isChecking = false;
    if (hasAlternative && !isAnswering) return giveUp();
    if (isAnswering) handleAnswer();
    else if (current !== undefined) markAsDown();
    // The engine may stop sending requests when its server fails, and the server may fail to answer only
    // the checks.
    const idleTime = Math.min(requestLimiter.getIdleTime(), performance.now() - lastDataAt);
    if (thisCheck === currentCheck && idleTime >= MAX_IDLE_MS) reload();
    if (thisCheck === currentCheck) schedule(getRetryDelay(getSilence()));
  }

  /**
   * Returns whether the current server answers in time. If it answers later, handles the answer when it
   * arrives, and doesn't delay the next check until then: the server may hang only for this request.
   */
  async function isAnsweringInTime(uri: string) {
    const answer = isServerUp(uri, LATE_ANSWER_TIMEOUT_MS);
    const timeout = new Promise<'late'>((resolve) => {
      setTimeout(() => resolve('late'), ANSWER_TIMEOUT_MS);
    });
    const result = await Promise.race([answer, timeout]);
    if (result !== 'late') return result;
    answer.then((isUp) => {
      if (isUp && isDown && uri === options.getAddresses()?.uri) handleAnswer({ isLate: true });
    });
    return false;
  }

  /** Called when the current server hasn't answered in time, or has answered with a server error. */
  function markAsDown() {
    isDown = true;
    failures = 0;
    setMessageDue(true);
  }

  function handleAnswer({ isLate = false } = {}) {
    const now = performance.now();
    if (now - waitingSince >= MESSAGE_DELAY_MS) setMessageDue(true);
    if (isDown && failures >= maxFailures) return giveUp();
    const wasDown = isDown;
    isDown = false;
    if (wasDown) requestLimiter.retry();
    if (wasDown && (hasFailed || !isLate)) reload();
    // If the server is only slow, don't load the video again: it may already be receiving data.
    else if (!isLate && options.onStall?.(now - lastDataAt)) lastDataAt = now;
  }

  const subscriptions = [
    onConnectivityChange((isOnline) => {
      if (!isOnline) return;
      // Begin with short intervals again: the server has probably failed only for this device.
      requestLimiter.reset();
      if (isWatching) waitingSince = performance.now();
      checkNow();
    }),
    onRemoteEvent(({ eventKeyAction }) => {
      if (eventKeyAction === 0) checkNow();
    }),
  ];

  return {
    requestLimiter,
    isMessageDue: () => isMessageDue,

    /** Returns whether the server of the stream fails to answer. */
    async isServerDown() {
      const { uri } = options.getAddresses() ?? {};
      return isDown || (uri !== undefined && !(await isServerUp(uri, LATE_ANSWER_TIMEOUT_MS)));
    },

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

    /** Forgets the failures of the current stream. Call this before another one replaces it. */
    reset,

    close() {
      reset();
      for (const unsubscribe of subscriptions) unsubscribe();
    },

    noteData() {
      // If the stream has to be loaded again, ignore its data: the audio may still arrive although the video can't
      // start.
      if (hasFailed) return;
      isDown = false;
      if (!isWatching) return;
      lastDataAt = performance.now();
      schedule(FIRST_CHECK_DELAY_MS);
      // After a failure, the viewer keeps waiting until the video plays: the stream may fail at the same
      // segment each time, although the segments before it arrive.
      if (failures > 0) return;
      waitingSince = lastDataAt;
      setMessageDue(false);
    },

    /**
     * Handles a failure of the stream: loads the stream again once its server answers, or gives it up
     * after `limit` consecutive failures.
     */
    noteFailure(limit: number) {
      hasFailed = true;
      // Ignore further failures until the stream is loaded again: the engine may report several errors
      // for the same problem.
      if (isDown) return;
      isDown = true;
      failures += 1;
      maxFailures = limit;
      waitingSince = Math.min(waitingSince, performance.now());
      isWatching = true;
      schedule(failures === 1 ? 0 : getRetryDelay(getSilence()));
    },
  };
}
