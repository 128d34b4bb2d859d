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
import { quietly } from './quietly';

export type Happening = ElementEvent | 'levelchange' | 'trackchange';

/** The set counts places on its screen by this width, however wide the page is. */
const SCREEN_WIDTH = 1920;

/** In milliseconds. A set that takes longer has forgotten what it was asked for. */
const patience = { prepare: 60_000, seek: 10_000 };

const { NONE, PAUSED, PLAYING, READY } = AVPlayPlayerState;
const { GET_LIVE_DURATION, IS_LIVE } = AVPlayStreamingPropertyType;

const isHidden = () => document.visibilityState === 'hidden';

/**
 * The set's player, as patient as a video element: it throws at each call that does not fit its
 * state, so what the viewer wants is kept here until it can be done. Times are in seconds.
 */
export class TizenVideo {
  readonly happenings = new Subject<Happening>();
  isPaused = true;
  isLive = false;
  /** When the second 0 of a live stream was on air. */
  startDate?: Date;
  /** Where a seek goes that is under way. */
  private target?: number;
  private seek?: Promise<void>;
  /** A set that has lost its source does not know any more where that was. */
  private lastTime = 0;
  /** Nothing until somebody chooses one. */
  private rate?: number;
  private hasEnded = false;
  private isSuspended = false;
  /** Whoever waits for the set waits no longer. */
  readonly closing = new Subject<void>();

  constructor(
    readonly avplay: AVPlay,
    private readonly logger: Logger,
    private readonly listener: Pick<AVPlayListener, 'onerror' | 'onevent' | 'onsubtitlechange'>,
  ) {
    document.addEventListener('visibilitychange', this.followPage);
  }

  /** Says whether the video is still wanted once the set has prepared it. */
  async open(url: string, setUp: () => void): Promise<boolean> {
    this.close();
    const { avplay, happenings, listener } = this;
    avplay.open(url);
    avplay.setListener({
      ...listener,
      // A video that stands has nothing to wait for.
      onbufferingstart: () => this.isPaused || happenings.next('waiting'),
      onbufferingcomplete: () => this.getState() === PLAYING && happenings.next('playing'),
      oncurrentplaytime: (milliseconds) => {
        this.lastTime = milliseconds / 1000;
        happenings.next('timeupdate');
      },
      onstreamcompleted: () => {
        this.pause();
        this.hasEnded = true;
        happenings.next('ended');
      },
    });
    avplay.setDisplayMethod(AVPlayDisplayMode.PLAYER_DISPLAY_MODE_LETTER_BOX);
    setUp();
    const isOpen = await this.settle(
      (done, fail) => avplay.prepareAsync(done, fail),
      patience.prepare,
    );
    if (!isOpen) return false;
    this.isLive = /^(1|true)$/i.test(quietly(() => avplay.getStreamingProperty(IS_LIVE)) ?? '');
    // The set does not say when a stream was on air, but its end is now.
    const { end } = this.getSeekableRange();
    this.startDate = this.isLive ? new Date(Date.now() - end * 1000) : undefined;
    return true;
  }

  close() {
    this.closing.next();
    this.seek = undefined;
    this.target = undefined;
    this.lastTime = 0;
    this.hasEnded = false;
    this.isSuspended = false;
    if (this.getIsPrepared()) this.command(() => this.avplay.stop());
    if (this.getState() !== NONE) this.command(() => this.avplay.close());
  }

  destroy() {
    this.close();
    document.removeEventListener('visibilitychange', this.followPage);
    this.happenings.complete();
  }

  /** Says whether the set did it. */
  command(run: () => void): boolean {
    try {
      run();
      return true;
    } catch (error) {
      this.logger.warn(`The set refused while it was ${this.getState()}:`, errorToString(error));
      return false;
    }
  }

  /** Lays the picture where an element is. */
  fitTo(element: HTMLElement) {
    if (this.getState() === NONE) return;
    const { left, top, width, height } = element.getBoundingClientRect();
    const scale = SCREEN_WIDTH / document.documentElement.clientWidth;
    const onScreen = (length: number) => Math.round(length * scale);
    this.command(() =>
      this.avplay.setDisplayRect(onScreen(left), onScreen(top), onScreen(width), onScreen(height)),
    );
  }

  async play() {
    if (this.isPaused) {
      this.isPaused = false;
      this.happenings.next('play');
    }
    if (this.hasEnded) await this.seekTo(0);
    this.proceed();
  }

  pause() {
    if (this.getState() === PLAYING) this.command(() => this.avplay.pause());
    if (this.isPaused) return;
    this.isPaused = true;
    this.happenings.next('pause');
  }

  /** Plays once the viewer wants it, the set can, and somebody sees it. */
  proceed() {
    const state = this.getState();
    if (this.isPaused || isHidden() || (state !== READY && state !== PAUSED)) return;
    if (!this.command(() => this.avplay.play())) return;
    this.happenings.next('playing');
    if (this.rate) this.setRate(this.rate, 1);
  }

  /** The set hears of a rate only while it plays, and does not take every one. */
  setRate(rate: number, otherwise = this.rate) {
    const isPlaying = this.getState() === PLAYING;
    const isRefused = isPlaying && !this.command(() => this.avplay.setSpeed(rate));
    this.rate = isRefused ? otherwise : rate;
    this.happenings.next('ratechange');
  }

  async seekTo(time: number) {
    this.target = time;
    this.hasEnded = false;
    this.happenings.next('seeking');
    this.seek ??= this.followTarget();
    await this.seek;
  }

  getIsPrepared = () => [READY, PLAYING, PAUSED].some((state) => state === this.getState());
  getIsSeeking = () => this.target !== undefined;
  getRate = () => this.rate ?? 1;
  /** Where it goes on if it has to begin anew. */
  getNextTime = () => (this.hasEnded ? 0 : this.getCurrentTime());
  getDuration = () =>
    this.isLive ? Number.POSITIVE_INFINITY : (quietly(() => this.avplay.getDuration()) ?? 0) / 1000;

  getCurrentTime(): number {
    const ask = () => this.avplay.getCurrentTime() / 1000;
    return this.target ?? (this.getIsPrepared() ? quietly(ask) : undefined) ?? this.lastTime;
  }

  getSeekableRange(): TimeRange {
    if (!this.isLive) return { start: 0, end: this.getDuration() };
    const range = quietly(() => this.avplay.getStreamingProperty(GET_LIVE_DURATION)) ?? '';
    const [start = 0, end = 0] = range.split('|').map((time) => Number(time) / 1000 || 0);
    return { start, end };
  }

  private getState = () => quietly(() => this.avplay.getState()) ?? NONE;

  /** During one seek the set refuses the next, so only the last of them comes after it. */
  private async followTarget() {
    let reached: number | undefined;
    while (this.target !== undefined && this.target !== reached) {
      const time = this.target;
      const milliseconds = Math.round(time * 1000);
      const isOpen = await this.settle(
        (done, fail) => this.avplay.seekTo(milliseconds, done, fail),
        patience.seek,
      ).catch((error) => {
        this.logger.error('Failed to perform seek operation!', errorToString(error));
        return true;
      });
      if (!isOpen) return;
      reached = time;
      this.lastTime = time;
    }
    this.seek = undefined;
    this.target = undefined;
    this.happenings.next('seeked');
  }

  /** Until the set calls back; the answer is no when the video is closed before. */
  private settle(start: (done: Done, fail: Fail) => void, within: number): Promise<boolean> {
    const answer = new Observable<boolean>((waiting) =>
      start(
        () => waiting.next(true),
        (error) => waiting.error(new Error(error?.message || error?.name)),
      ),
    );
    return firstValueFrom(answer.pipe(timeout(within), takeUntil(this.closing)), {
      defaultValue: false,
    });
  }

  /** The set's player belongs to whichever application can be seen. */
  private readonly followPage = () => {
    if (isHidden()) {
      this.isSuspended = this.getIsPrepared() && this.command(() => this.avplay.suspend());
      return;
    }
    if (this.isSuspended) this.command(() => this.avplay.restore());
    this.isSuspended = false;
    this.proceed();
  };
}
