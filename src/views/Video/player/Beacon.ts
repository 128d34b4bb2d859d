import { services } from '../../../../config/build';
import type { Http } from '../../../foundation/http/Http';
import { $tokens } from '../../../foundation/tokens';
import { noop } from '../../../foundation/values';
import type { Id } from '../../../lib/store/content/model';
import { rememberWatchedFilm } from '../../../lib/store/content/watchedFilms';
import { httpService, requireResponse } from '../../../lib/store/core/api';
import { absolute } from '../../../platform/address';

const MIN_BEACON_INTERVAL = 4000;

/** Values of a heartbeat's `action`, by the type of the video. */
const actions = { VOD: 2, LIVE: 3 } as const;

interface BeaconVideo {
  type: keyof typeof actions;
  id: Id;
  /** Position in the video, in seconds. */
  watchProgress: number;
}

interface BeaconConfig {
  http: Pick<Http, 'post'>;
  url: string;
  /** Called when a heartbeat fails. `status` is missing if the service didn't respond. */
  onError(failure: { status?: number }): void;
  /** Id of the playback, which each heartbeat contains. By default, the beacon generates one. */
  sessionID?: string;
}

const DEFAULT_STATE = {
  isSendingBeacon: false,
  /**
   * Time of the latest heartbeat on the clock of `performance.now()`, which isn't affected when the
   * device corrects its date.
   */
  lastBeaconSentAt: Number.NEGATIVE_INFINITY,
  /** Default time between two heartbeats, in milliseconds. The service can set another one. */
  interval: 5000,
};

interface BeaconState extends Readonly<typeof DEFAULT_STATE> {
  /** Id of the playback. Heartbeats and analytics contain the same id. */
  readonly cid: string;
  readonly startedAt: number;
  readonly video?: BeaconVideo;
}

const randomText = () => Math.random().toString(36).slice(2);
const newCid = () => `${randomText()}-${randomText()}`;

/**
 * Sends heartbeats to the service with the current video and its position. The service can set the
 * interval. If the service rejects a heartbeat, `onError` decides whether playback stops.
 */
export class Beacon {
  private current: BeaconState;
  private isStopped = false;
  /** The position of the current video that the service has received last, in seconds. */
  private reportedPosition = 0;
  /**
   * The sign-in session in which playback began. After a sign-out, no more heartbeats are sent, because
   * they would appear in the history of the next viewer.
   */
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

  /** Sets the video that heartbeats report. The next call of `send` reports it at once. */
  set video(video: BeaconVideo) {
    this.reportedPosition = video.watchProgress;
    this.change({ ...DEFAULT_STATE, video });
  }

  /** Sets the position in seconds, and sends a heartbeat if one is due. */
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
    const { type, id } = video;
    const progress = Math.floor(video.watchProgress);
    const heartbeat = {
      video: id,
      cid,
      startedAt,
      action: actions[type],
      ...(type === 'VOD' && { progress }),
      ...(isLast && { nature: 'last' }),
    };
    this.change({ isSendingBeacon: true, lastBeaconSentAt: performance.now() });
    // Remember the position now: the film may be opened again before the response arrives, and another
    // viewer may be signed in afterwards.
    const forgetPosition =
      type === 'VOD' ? rememberWatchedFilm(id, this.reportedPosition, progress) : noop;
    this.reportedPosition = progress;
    const { http, url } = this.config;
    const answer = await requireResponse(
      http.post<{ heartbeatInterval?: number }>(url, [heartbeat]),
    )
      .finally(() => this.change({ isSendingBeacon: false }))
      .catch((failure) => {
        // Without a status, the response was lost. The service may have saved the position.
        if (failure?.status) forgetPosition();
        this.config.onError(failure);
      });
    const interval = (answer?.parsedData?.heartbeatInterval ?? 0) * 1000;
    if (interval >= MIN_BEACON_INTERVAL) this.change({ interval });
  }

  start() {
    this.isStopped = false;
  }

  /** Stops the heartbeats. With `withLast`, sends a last one and resolves after the response. */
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

export const createBeacon = (onError: BeaconConfig['onError'] = noop) =>
  new Beacon({ http: httpService(), url: absolute(services.beacon), onError });
