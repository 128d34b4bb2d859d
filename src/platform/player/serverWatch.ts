import { onConnectivityChange } from '../connectivity';
import { onRemoteEvent } from '../remote';

/** Time without data, in milliseconds, after which the player checks whether the server answers. */
const FIRST_CHECK_DELAY_MS = 3000;
const ANSWER_TIMEOUT_MS = 3000;
/** Minimum time between two checks, in milliseconds, even if the viewer keeps pressing keys. */
const MIN_INTERVAL_MS = 1000;
/**
 * Time without data, in milliseconds, after which the server gets fewer requests. The streaming engine
 * then sends no requests until the server answers a check, and the intervals between the checks grow.
 */
const PATIENCE_MS = 10_000;
/** Time without a failure, in milliseconds, after which the next failure counts as a new problem. */
const RECOVERY_MS = 30_000;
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
   * Loads the stream again at the current position. Called when the server answers again. `isContinuing`
   * is true if the engine has held back its requests until now, and continues by itself.
   */
  reload(isContinuing: boolean): void;
  /** Gives up the stream, so that the client can try another one. */
  giveUp(): void;
  /**
   * Called regularly while the server answers but the video receives no data. `duration` is the time
   * since data last arrived or the video was last loaded, in milliseconds. Returns whether the video is
   * loaded again.
   */
  onStall?(duration: number): boolean;
}

/** Limits the requests of a streaming engine while the server of the stream fails. */
export interface RequestLimiter {
  /** Call this when a request has failed. `status` is 0 if there was no response. */
  noteFailedRequest(status: number): void;
  /**
   * Resolves when the engine may send its next request: at once or, if requests have been failing for
   * some time, when the server answers again.
   */
  whenAvailable(): Promise<void>;
}

/**
 * Returns the time between two checks of a server that hasn't sent any data for `silence` milliseconds.
 * The random part prevents all devices from loading their videos again at the same moment.
 */
function getInterval(silence: number): number {
  const interval = silence < PATIENCE_MS ? 1250 : Math.min(Math.max(silence / 10, 2000), 10_000);
  return interval * (0.8 + 0.4 * Math.random());
}

/** Returns whether the server answers a request for this URL without a server error (5xx). */
async function isServerUp(address: string): Promise<boolean> {
  try {
    const signal = AbortSignal.timeout(ANSWER_TIMEOUT_MS);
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
 *
 * Also limits the requests of the engine while the server fails.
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

  /** Time at which the server began to fail. */
  let failingSince = 0;
  let lastFailureAt = Number.NEGATIVE_INFINITY;
  /** Whether the engine has to wait with its requests until the server answers a check. */
  let isBlocked = false;
  let blockedRequests: (() => void)[] = [];

  function setMessageDue(isDue: boolean) {
    if (isDue === isMessageDue) return;
    isMessageDue = isDue;
    options.onChange();
  }

  const getSilence = () =>
    performance.now() - Math.min(waitingSince, isBlocked ? failingSince : Infinity);

  function cancelCheck() {
    clearTimeout(timer);
    isChecking = false;
    currentCheck = {};
  }

  function schedule(delay: number) {
    cancelCheck();
    timer = setTimeout(check, delay);
  }

  function scheduleNext() {
    if (isWatching || isBlocked) schedule(getInterval(getSilence()));
  }

  /** Checks a server that is down without waiting for the next regular check. */
  function checkNow() {
    if (isChecking || !(isDown || isBlocked)) return;
    schedule(Math.max(lastCheckAt + MIN_INTERVAL_MS - performance.now(), 0));
  }

  function recordFailure() {
    const now = performance.now();
    if (now - lastFailureAt > RECOVERY_MS) failingSince = now;
    lastFailureAt = now;
  }

  /** Lets the engine send its requests again. Returns whether it has waited for this. */
  function unblock() {
    const requests = blockedRequests;
    isBlocked = false;
    blockedRequests = [];
    for (const send of requests) send();
    return requests.length > 0;
  }

  function stop(isStillWaiting = false) {
    const wasWatching = isWatching;
    isWatching = false;
    isDown = false;
    hasFailed = false;
    failures = 0;
    if (!isStillWaiting) {
      waitingSince = Number.POSITIVE_INFINITY;
      setMessageDue(false);
    }
    if (!wasWatching) return;
    cancelCheck();
    scheduleNext();
  }

  function reset(isStillWaiting = false) {
    unblock();
    lastFailureAt = Number.NEGATIVE_INFINITY;
    cancelCheck();
    stop(isStillWaiting);
  }

  function giveUp() {
    reset(Boolean(options.getAddresses()?.alternatives.length));
    options.giveUp();
  }

  /** Returns the URLs of the streams whose servers the next check asks. */
  function chooseAddresses(uri: string, alternatives: string[]) {
    const count = checks++;
    const alternative = alternatives[count % alternatives.length];
    if (!isWatching || alternative === undefined) return [uri];
    if (getSilence() < PATIENCE_MS) return [uri, alternative];
    // Take turns, because the streams may have the same server.
    const all = [uri, ...alternatives];
    return [all[count % all.length] ?? uri];
  }

  async function check() {
    const { uri, alternatives } = options.getAddresses() ?? { alternatives: [] };
    if (!uri) return;
    const thisCheck = currentCheck;
    isChecking = true;
    lastCheckAt = performance.now();
    const addresses = chooseAddresses(uri, alternatives);
    const answers = await Promise.all(addresses.map(isServerUp));
    const hasAnswer = answers.includes(true);
    // If only the alternative server answers, check the current server again: the network may have come
    // back between the two requests.
    const isAnswering = hasAnswer && (answers[addresses.indexOf(uri)] || (await isServerUp(uri)));
    if (thisCheck !== currentCheck) return;
    isChecking = false;
    handleAnswer(isAnswering, hasAnswer && !isAnswering);
    if (thisCheck === currentCheck) scheduleNext();
  }

  function handleAnswer(isAnswering: boolean, hasAlternative: boolean) {
    const now = performance.now();
    if (!isAnswering) recordFailure();
    const isContinuing = isAnswering && unblock();
    if (!isWatching) return;
    if (hasAlternative) return giveUp();
    if (!isAnswering || now - waitingSince >= MESSAGE_DELAY_MS) setMessageDue(true);
    if (!isAnswering) {
      isDown = true;
      failures = 0;
    } else if (isDown) {
      if (failures >= maxFailures) return giveUp();
      isDown = false;
      lastDataAt = now;
      options.reload(isContinuing && !hasFailed);
      hasFailed = false;
    } else if (options.onStall?.(now - lastDataAt)) {
      lastDataAt = now;
    }
  }

  const subscriptions = [
    onConnectivityChange((isOnline) => {
      if (!isOnline) return;
      // Begin with short intervals again: the server has probably failed only for this device.
      failingSince = performance.now();
      if (isWatching) waitingSince = failingSince;
      checkNow();
    }),
    onRemoteEvent(({ eventKeyAction }) => {
      if (eventKeyAction === 0) checkNow();
    }),
  ];

  const requestLimiter: RequestLimiter = {
    noteFailedRequest(status) {
      // Ignore other errors, such as 404: the server works.
      if (status > 0 && status < 500) return;
      recordFailure();
      const duration = performance.now() - Math.min(failingSince, waitingSince);
      if (isBlocked || duration < PATIENCE_MS) return;
      isBlocked = true;
      if (!isWatching && !isChecking) scheduleNext();
    },
    async whenAvailable() {
      if (isBlocked) await new Promise<void>((resolve) => blockedRequests.push(resolve));
    },
  };

  return {
    requestLimiter,
    isMessageDue: () => isMessageDue,

    /** Returns whether the server of the stream fails to answer. */
    async isServerDown() {
      const { uri } = options.getAddresses() ?? {};
      return isDown || (uri !== undefined && !(await isServerUp(uri)));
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
      isDown = false;
      lastFailureAt = Number.NEGATIVE_INFINITY;
      unblock();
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
      schedule(failures === 1 ? 0 : getInterval(getSilence()));
    },
  };
}
