import Hls, { type Events, type HlsConfig, type LoadPolicy } from 'hls.js';
import { fromEvent, merge, type Observable } from 'rxjs';

/** The engine takes a server that is out of reach for one that refuses, and gives up at once. */
const patient = ({ default: usual }: LoadPolicy, maxNumRetry = 4): LoadPolicy => ({
  default: {
    ...usual,
    errorRetry: {
      maxNumRetry,
      retryDelayMs: 1000,
      maxRetryDelayMs: 3000,
      shouldRetry: (retry, count, _isTimeout, answer, isUsual) =>
        isUsual || (answer?.code === 0 && count < (retry?.maxNumRetry ?? 0)),
    },
  },
});

const { fragLoadPolicy, keyLoadPolicy, manifestLoadPolicy, playlistLoadPolicy } = Hls.DefaultConfig;

/** The engine, which chooses no better quality by itself than the viewer wants to pay for. */
export class LimitedHls extends Hls {
  constructor(
    config: Partial<HlsConfig>,
    /** In bit/s. */
    private readonly getMaxBitrate: () => number,
  ) {
    super({
      // Sets have little memory; this is enough for a look back.
      backBufferLength: 30,
      maxMaxBufferLength: 60,
      // Advertisements come by way of the plugins; of these nobody would know.
      interstitialsController: undefined,
      // The player goes on asking for these.
      fragLoadPolicy: patient(fragLoadPolicy, 1),
      keyLoadPolicy: patient(keyLoadPolicy),
      // A source that fails shall soon make room for the next one.
      manifestLoadPolicy: patient(
        { default: { ...manifestLoadPolicy.default, timeoutRetry: null } },
        1,
      ),
      playlistLoadPolicy: patient(playlistLoadPolicy),
      liveDurationInfinity: true,
      // Else it waits for the element, and then for its own next look around.
      startFragPrefetch: true,
      preserveManualLevelOnError: true,
      ...config,
    });
  }

  /** Something each time that the engine raises one of these events. */
  told = (...events: Events[]): Observable<unknown> =>
    merge(...events.map((event) => fromEvent(this, event)));

  override get maxAutoLevel() {
    const most = this.getMaxBitrate();
    const affordable = this.levels.findLastIndex(({ bitrate }) => bitrate <= most);
    return Math.min(super.maxAutoLevel, Math.max(affordable, 0));
  }
}
