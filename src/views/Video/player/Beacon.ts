import { services } from '../../../../config/build';
import type { Http } from '../../../foundation/http/Http';
import { $tokens } from '../../../foundation/tokens';
import { noop } from '../../../foundation/values';
import type { Id } from '../../../lib/store/content/model';
import { answered, httpService } from '../../../lib/store/core/api';
import { absolute } from '../../../platform/address';

const MIN_BEACON_INTERVAL = 4000;

/** How a heartbeat says what is watched. */
const actions = { VOD: 2, LIVE: 3 } as const;

interface BeaconVideo {
  type: keyof typeof actions;
  id: Id;
  /** In seconds. */
  watchProgress: number;
}

interface BeaconConfig {
  http: Pick<Http, 'post'>;
  url: string;
  /** Hears of every heartbeat that failed. Only a refusal has a status: the one in its body. */
  onError(failure: { status?: number }): void;
  /** Names the playback; a new name is made up without it. */
  sessionID?: string;
}

const DEFAULT_STATE = {
  isSendingBeacon: false,
  /** Time of the latest heartbeat on the monotonic clock, which no correction of the date changes. */
  lastBeaconSentAt: Number.NEGATIVE_INFINITY,
  /** Milliseconds from one heartbeat to the next. */
  interval: 5000,
};

interface BeaconState extends Readonly<typeof DEFAULT_STATE> {
  /** Names the playback, also for those who measure it. */
  readonly cid: string;
  readonly startedAt: number;
  readonly video?: BeaconVideo;
}

const randomText = () => Math.random().toString(36).slice(2);
const newCid = () => `${randomText()}-${randomText()}`;

/**
 * Tells the service what is watched and how far. The service says how often it wants to hear, and may
 * refuse; whoever plays the video decides what follows from that.
 */
export class Beacon {
  private current: BeaconState;
  private isStopped = false;
  /** What one viewer watches is none of the next one's titles. */
  private readonly session = $tokens.session;

  constructor(private config: BeaconConfig) {
    this.current = { ...DEFAULT_STATE, cid: config.sessionID ?? newCid(), startedAt: Date.now() };
  }

  get state() {
    return this.current;
  }

  set updateConfig(changes: Partial<BeaconConfig>) {
    this.config = { ...this.config, ...changes };
    if (changes.sessionID) this.change({ cid: changes.sessionID });
  }

  /** All videos of one player share its name and its beginning. */
  set video(video: BeaconVideo) {
    this.change({ ...DEFAULT_STATE, video });
  }

  /** The position in seconds, at every step of the playback. */
  set progress(seconds: number) {
    const { video } = this.current;
    if (!video) return;
    this.change({ video: { ...video, watchProgress: seconds } });
    this.send();
  }

  /** Sends a heartbeat if one is due. */
  send() {
    const { interval, isSendingBeacon, lastBeaconSentAt } = this.current;
    if (this.isStopped || isSendingBeacon || lastBeaconSentAt + interval > performance.now())
      return;
    this.sendImmediate();
  }

  async sendImmediate(isLast = false) {
    const { cid, startedAt, video } = this.current;
    if (!video || video.watchProgress < 0 || this.session !== $tokens.session) return;
    const { type, id, watchProgress } = video;
    const heartbeat = {
      video: id,
      cid,
      startedAt,
      action: actions[type],
      ...(type === 'VOD' && { progress: Math.floor(watchProgress) }),
      ...(isLast && { nature: 'last' }),
    };
    this.change({ isSendingBeacon: true, lastBeaconSentAt: performance.now() });
    const { http, url } = this.config;
    const answer = await answered(http.post<{ heartbeatInterval?: number }>(url, [heartbeat]))
      .finally(() => this.change({ isSendingBeacon: false }))
      .catch((failure) => void this.config.onError(failure));
    const interval = (answer?.parsedData?.heartbeatInterval ?? 0) * 1000;
    if (interval >= MIN_BEACON_INTERVAL) this.change({ interval });
  }

  start() {
    this.isStopped = false;
  }

  /** Settles once the last heartbeat, if one is wanted, was answered. */
  async stop(withLast = false) {
    const last = withLast && this.sendImmediate(true);
    this.isStopped = true;
    await last;
  }

  resetState() {
    this.change(DEFAULT_STATE);
  }

  private change(changes: Partial<BeaconState>) {
    this.current = { ...this.current, ...changes };
  }
}

/** A beacon that speaks to the service in the viewer's name. */
export const createBeacon = (onError: BeaconConfig['onError'] = noop) =>
  new Beacon({ http: httpService(), url: absolute(services.beacon), onError });
