import { firstValueFrom, Observable, Subject, takeUntil, timeout } from 'rxjs';
import type { ElementEvent } from '../core/handlers/HandlerBase';
import type { Logger } from '../core/services/Log';
import { errorToString } from '../core/tools';
import type { TimeRange } from '../core/types';
import {
  type AVPlay,
  AVPlayDisplayMode,
  type AVPlayListener,
  AVPlayPlayerState,
  AVPlayStreamingPropertyType,
  type Done,
  type Fail,
} from './avplay';
import { tryOrUndefined } from './tryOrUndefined';

export type VideoEvent = ElementEvent | 'levelchange' | 'trackchange';

/** Width of the screen in the coordinates of AVPlay, however wide the page is. */
const SCREEN_WIDTH = 1920;

/**
 * Timeouts for calls of AVPlay, in milliseconds. Sometimes AVPlay never reports that a call has
 * finished.
 */
const TIMEOUTS_MS = { prepare: 60_000, seek: 10_000 };

const { NONE, PAUSED, PLAYING, READY } = AVPlayPlayerState;
const { GET_LIVE_DURATION, IS_LIVE } = AVPlayStreamingPropertyType;

const isHidden = () => document.visibilityState === 'hidden';

/**
 * Lets AVPlay be used like a video element. AVPlay throws if a call doesn't fit its state, so this
 * class stores what the viewer wants until AVPlay can do it. Times are in seconds.
 */
export class TizenVideo {
  readonly events = new Subject<VideoEvent>();
  isPaused = true;
  isLive = false;
  /** The time at which second 0 of a live stream was broadcast. */
  startDate?: Date;
  /** Target of the pending seek, in seconds. */
  private seekTarget?: number;
  private pendingSeek?: Promise<void>;
  /**
   * Last known position in seconds. Used when AVPlay can't return the position, for example after an
   * error.
   */
  private lastTime = 0;
  /** The chosen playback speed. Undefined until `setRate` is called. */
  private rate?: number;
  private hasEnded = false;
  private isSuspended = false;
  /** Emits when the video is closed, so that nothing waits for AVPlay any longer. */
  readonly closing = new Subject<void>();

  constructor(
    readonly avplay: AVPlay,
    private readonly logger: Logger,
    private readonly listener: Pick<AVPlayListener, 'onerror' | 'onevent' | 'onsubtitlechange'>,
  ) {
    document.addEventListener('visibilitychange', this.handleVisibilityChange);
  }

  /** Opens and prepares a video. Returns false if the video was closed in the meantime. */
  async open(url: string, setUp: () => void): Promise<boolean> {
    this.close();
    const { avplay, events, listener } = this;
    avplay.open(url);
    avplay.setListener({
      ...listener,
      // Ignore buffering while the video is paused, because the viewer doesn't wait for it.
      onbufferingstart: () => this.isPaused || events.next('waiting'),
      onbufferingcomplete: () => this.getState() === PLAYING && events.next('playing'),
      oncurrentplaytime: (milliseconds) => {
        this.lastTime = milliseconds / 1000;
        events.next('timeupdate');
      },
      onstreamcompleted: () => {
        this.pause();
        this.hasEnded = true;
        events.next('ended');
      },
    });
    avplay.setDisplayMethod(AVPlayDisplayMode.PLAYER_DISPLAY_MODE_LETTER_BOX);
    setUp();
    const isOpen = await this.waitForCallback(
      (done, fail) => avplay.prepareAsync(done, fail),
      TIMEOUTS_MS.prepare,
    );
    if (!isOpen) return false;
    this.isLive = /^(1|true)$/i.test(
      tryOrUndefined(() => avplay.getStreamingProperty(IS_LIVE)) ?? '',
    );
    // Assume that the end of a live stream is being broadcast now, because AVPlay doesn't report any
    // dates.
    const { end } = this.getSeekableRange();
    this.startDate = this.isLive ? new Date(Date.now() - end * 1000) : undefined;
    return true;
  }

  close() {
    this.closing.next();
    this.pendingSeek = undefined;
    this.seekTarget = undefined;
    this.lastTime = 0;
    this.hasEnded = false;
    this.isSuspended = false;
    if (this.getIsPrepared()) this.tryCommand(() => this.avplay.stop());
    if (this.getState() !== NONE) this.tryCommand(() => this.avplay.close());
  }

  destroy() {
    this.close();
    document.removeEventListener('visibilitychange', this.handleVisibilityChange);
    this.events.complete();
  }

  /** Calls AVPlay. If the call throws, logs a warning and returns false. */
  tryCommand(run: () => void): boolean {
    try {
      run();
      return true;
    } catch (error) {
      this.logger.warn(
        `AVPlay rejected a call in the state ${this.getState()}:`,
        errorToString(error),
      );
      return false;
    }
  }

  /** Places the video behind an element of the page. */
  fitTo(element: HTMLElement) {
    if (this.getState() === NONE) return;
    const { left, top, width, height } = element.getBoundingClientRect();
    const scale = SCREEN_WIDTH / document.documentElement.clientWidth;
    const toScreen = (length: number) => Math.round(length * scale);
    this.tryCommand(() =>
      this.avplay.setDisplayRect(toScreen(left), toScreen(top), toScreen(width), toScreen(height)),
    );
  }

  async play() {
    if (this.isPaused) {
      this.isPaused = false;
      this.events.next('play');
    }
    if (this.hasEnded) await this.seekTo(0);
    this.playIfPossible();
  }

  pause() {
    if (this.getState() === PLAYING) this.tryCommand(() => this.avplay.pause());
    if (this.isPaused) return;
    this.isPaused = true;
    this.events.next('pause');
  }

  /** Starts playback if the viewer wants it, the video is prepared and the page is visible. */
  playIfPossible() {
    const state = this.getState();
    if (this.isPaused || isHidden() || (state !== READY && state !== PAUSED)) return;
    if (!this.tryCommand(() => this.avplay.play())) return;
    this.events.next('playing');
    if (this.rate) this.setRate(this.rate, 1);
  }

  /**
   * Sets the playback speed. If the video isn't playing, stores the speed until it plays. If AVPlay
   * rejects `rate`, it keeps its current speed, which has to be passed as `fallback`.
   */
  setRate(rate: number, fallback = this.rate) {
    const isPlaying = this.getState() === PLAYING;
    const isRejected = isPlaying && !this.tryCommand(() => this.avplay.setSpeed(rate));
    this.rate = isRejected ? fallback : rate;
    this.events.next('ratechange');
  }

  async seekTo(time: number) {
    this.seekTarget = time;
    this.hasEnded = false;
    this.events.next('seeking');
    this.pendingSeek ??= this.seekToTarget();
    await this.pendingSeek;
  }

  getIsPrepared = () => [READY, PLAYING, PAUSED].some((state) => state === this.getState());
  getIsSeeking = () => this.seekTarget !== undefined;
  getRate = () => this.rate ?? 1;
  /**
   * Returns the position from which the video continues when it is opened again: 0 if the video has
   * ended, otherwise the current position.
   */
  getResumeTime = () => (this.hasEnded ? 0 : this.getCurrentTime());
  getDuration = () =>
    this.isLive
      ? Number.POSITIVE_INFINITY
      : (tryOrUndefined(() => this.avplay.getDuration()) ?? 0) / 1000;

  getCurrentTime(): number {
    const read = () => this.avplay.getCurrentTime() / 1000;
    return (
      this.seekTarget ?? (this.getIsPrepared() ? tryOrUndefined(read) : undefined) ?? this.lastTime
    );
  }

  getSeekableRange(): TimeRange {
    if (!this.isLive) return { start: 0, end: this.getDuration() };
    const range = tryOrUndefined(() => this.avplay.getStreamingProperty(GET_LIVE_DURATION)) ?? '';
    const [start = 0, end = 0] = range.split('|').map((time) => Number(time) / 1000 || 0);
    return { start, end };
  }

  private getState = () => tryOrUndefined(() => this.avplay.getState()) ?? NONE;

  /**
   * Seeks until the video is at the latest target. AVPlay rejects a seek while another one is pending,
   * so targets in between are skipped.
   */
  private async seekToTarget() {
    let reached: number | undefined;
    while (this.seekTarget !== undefined && this.seekTarget !== reached) {
      const time = this.seekTarget;
      const milliseconds = Math.round(time * 1000);
      const isOpen = await this.waitForCallback(
        (done, fail) => this.avplay.seekTo(milliseconds, done, fail),
        TIMEOUTS_MS.seek,
      ).catch((error) => {
        this.logger.error('Failed to perform seek operation!', errorToString(error));
        return true;
      });
      if (!isOpen) return;
      reached = time;
      this.lastTime = time;
    }
    this.pendingSeek = undefined;
    this.seekTarget = undefined;
    this.events.next('seeked');
  }

  /**
   * Waits until AVPlay has finished a call. Returns false if the video is closed before that, and
   * throws if the call fails or takes too long.
   */
  private waitForCallback(
    start: (done: Done, fail: Fail) => void,
    timeoutMs: number,
  ): Promise<boolean> {
    const result = new Observable<boolean>((subscriber) =>
      start(
        () => subscriber.next(true),
        (error) => subscriber.error(new Error(error?.message || error?.name)),
      ),
    );
    return firstValueFrom(result.pipe(timeout(timeoutMs), takeUntil(this.closing)), {
      defaultValue: false,
    });
  }

  /** Suspends AVPlay while the page is hidden, because the visible application needs it. */
  private readonly handleVisibilityChange = () => {
    if (isHidden()) {
      this.isSuspended = this.getIsPrepared() && this.tryCommand(() => this.avplay.suspend());
      return;
    }
    if (this.isSuspended) this.tryCommand(() => this.avplay.restore());
    this.isSuspended = false;
    this.playIfPossible();
  };
}
