import Hls, { type Events, type HlsConfig, type LoadPolicy } from 'hls.js';
import { fromEvent, merge, type Observable } from 'rxjs';

/**
 * Returns a load policy that also retries if the server can't be reached, where hls.js would give up at
 * once.
 */
const withRetries = ({ default: defaults }: LoadPolicy, maxNumRetry = 4): LoadPolicy => ({
  default: {
    ...defaults,
    errorRetry: {
      maxNumRetry,
      retryDelayMs: 1000,
      maxRetryDelayMs: 3000,
      shouldRetry: (retry, count, _isTimeout, response, isRetriedByDefault) =>
        isRetriedByDefault || (response?.code === 0 && count < (retry?.maxNumRetry ?? 0)),
    },
  },
});

const { fragLoadPolicy, keyLoadPolicy, manifestLoadPolicy, playlistLoadPolicy } = Hls.DefaultConfig;

/** hls.js with a limit for automatic quality, for viewers who save data. */
export class LimitedHls extends Hls {
  constructor(
    config: Partial<HlsConfig>,
    /** Returns the highest bitrate that automatic quality may choose, in bit/s. */
    private readonly getMaxBitrate: () => number,
  ) {
    super({
      // Limit the buffers, in seconds: televisions have little memory.
      backBufferLength: 30,
      maxMaxBufferLength: 60,
      // Don't let hls.js insert advertisements (interstitials): the player's advertising plugins
      // wouldn't know about them.
      interstitialsController: undefined,
      // Retry a segment only once: after that, `HlsHandler` restarts loading.
      fragLoadPolicy: withRetries(fragLoadPolicy, 1),
      keyLoadPolicy: withRetries(keyLoadPolicy),
      // Fail early if the manifest doesn't load, so that the client can soon try another source.
      manifestLoadPolicy: withRetries(
        { default: { ...manifestLoadPolicy.default, timeoutRetry: null } },
        1,
      ),
      playlistLoadPolicy: withRetries(playlistLoadPolicy),
      liveDurationInfinity: true,
      // Load the first segment before the video element is attached, so that playback starts earlier.
      startFragPrefetch: true,
      preserveManualLevelOnError: true,
      ...config,
    });
  }

  /** Returns an observable that emits each time hls.js fires one of these events. */
  when = (...events: Events[]): Observable<unknown> =>
    merge(...events.map((event) => fromEvent(this, event)));

  override get maxAutoLevel() {
    const maxBitrate = this.getMaxBitrate();
    const affordable = this.levels.findLastIndex(({ bitrate }) => bitrate <= maxBitrate);
    return Math.min(super.maxAutoLevel, Math.max(affordable, 0));
  }
}
