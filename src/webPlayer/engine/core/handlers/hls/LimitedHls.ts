import Hls, { type HlsConfig, type LoadPolicy } from 'hls.js';

/** The engine takes a server that is out of reach for one that refuses, and gives up at once. */
const patient = ({ default: usual }: LoadPolicy): LoadPolicy => ({
  default: {
    ...usual,
    errorRetry: {
      maxNumRetry: 4,
      retryDelayMs: 1000,
      maxRetryDelayMs: 3000,
      shouldRetry: (retry, count, _isTimeout, answer, isUsual) =>
        isUsual || (answer?.code === 0 && count < (retry?.maxNumRetry ?? 0)),
    },
  },
});

const { fragLoadPolicy, manifestLoadPolicy, playlistLoadPolicy } = Hls.DefaultConfig;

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
      // Advertisements come by way of the plugins; of these nobody would know.
      interstitialsController: undefined,
      fragLoadPolicy: patient(fragLoadPolicy),
      manifestLoadPolicy: patient(manifestLoadPolicy),
      playlistLoadPolicy: patient(playlistLoadPolicy),
      liveDurationInfinity: true,
      ...config,
    });
  }

  override get maxAutoLevel() {
    const most = this.getMaxBitrate();
    const affordable = this.levels.findLastIndex(({ bitrate }) => bitrate <= most);
    return Math.min(super.maxAutoLevel, Math.max(affordable, 0));
  }
}
