/*
 * Simulates AVPlay in a browser and installs it as `window.webapis.avplay`. Guarded methods first
 * go through `check`, which logs the call or throws, and only then change the state: `open` leads
 * to IDLE, `prepareAsync` to READY and `play` to PLAYING. A timer moves the time forward during
 * playback and reports it to the listener. Tests can trigger captions, errors and licence requests
 * on the exported instance, and compare the two logs.
 */
import type { AVPlay, AVPlayListener, AVPlayTrack } from '../../src/webPlayer/engine/tizen/avplay';

type State = ReturnType<AVPlay['getState']>;

/**
 * The details are passed as JSON text, so code that reads a track has to parse `extra_info` first.
 */
const track = (type: AVPlayTrack['type'], index: number, info: object): AVPlayTrack => ({
  type,
  index,
  extra_info: JSON.stringify(info),
});
const tracks = [
  track('VIDEO', 0, { fourCC: 'H264', Width: '640', Height: '360', Bit_rate: '800000' }),
  track('VIDEO', 1, { fourCC: 'H264', Width: '1280', Height: '720', Bit_rate: '2500000' }),
  track('AUDIO', 0, { fourCC: 'AACL', language: 'eng' }),
  track('AUDIO', 1, { fourCC: 'AACL', language: 'deu' }),
  track('TEXT', 0, { track_lang: 'eng' }),
];

/**
 * The states after a successful `prepareAsync`, in which most calls are allowed.
 */
const PREPARED: State[] = ['READY', 'PLAYING', 'PAUSED'];

/** The calls of AVPlay with their arguments, except those of getters. */
export const calls: string[] = [];
/** Calls that AVPlay doesn't allow in the state that it had. */
export const rejectedCalls: string[] = [];

/**
 * Replaces AVPlay, the player of Tizen devices. Like AVPlay, it throws an error if a call isn't allowed
 * in its state, and responds after a delay. Streams with "live" in their URL are live, and those with
 * "none" are missing. Others last one minute.
 */
class FakeAVPlay implements AVPlay {
  private state: State = 'NONE';
  private url = '';
  private time = 0;
  /**
   * True from a call of `seekTo` until its timer fires.
   */
  private isSeeking = false;
  /** Whether `seekTo` never calls its callback. */
  skipsSeekCallback = false;
  private listener?: AVPlayListener;
  /**
   * The index of the selected track for each type. Video starts with 1, the track of 1280 x 720.
   */
  private readonly chosen = { VIDEO: 1, AUDIO: 0, TEXT: 0 };

  constructor() {
    // Adds 50 ms every 50 ms, so a stream plays at about normal speed. `setSpeed` doesn't change
    // this.
    setInterval(() => this.state === 'PLAYING' && this.setTime(this.time + 50), 50);
  }

  /**
   * Sets the time in any state and reports it. At 60,000 ms or later a stream that isn't live is
   * also reported as completed; 59,950 doesn't do so yet.
   */
  setTime(time: number) {
    this.time = time;
    this.listener?.oncurrentplaytime(time);
    if (time >= 60_000 && !this.isLive()) this.listener?.onstreamcompleted();
  }
  showCaption = (text: string) => this.listener?.onsubtitlechange('900', text);
  requestLicence = () => this.listener?.onevent('PLAYER_MSG_DRM_CHALLENGE_DATA', btoa('question'));
  /**
   * The state changes before the listener is told, so a handler that asks for the state gets IDLE.
   */
  fail(type: string) {
    this.state = 'IDLE';
    this.listener?.onerror(type);
  }

  open(url: string) {
    this.check('open', ['NONE', 'IDLE'], url);
    Object.assign(this, { state: 'IDLE', url, time: this.isLive() ? 500_000 : 0 });
  }
  /**
   * Allowed in every state, and not logged because it bypasses `check`.
   */
  close() {
    this.state = 'NONE';
  }
  stop() {
    this.check('stop', PREPARED);
    this.state = 'IDLE';
  }
  prepareAsync(...[done, fail]: Parameters<AVPlay['prepareAsync']>) {
    this.check('prepareAsync', ['IDLE']);
    const { url } = this;
    setTimeout(() => {
      // The stream may have been closed or replaced during the delay. Then neither callback is
      // called, and the old request can't make the new stream READY.
      if (this.url !== url || this.state !== 'IDLE') return;
      // The state remains IDLE after this failure, so `open` is allowed again.
      if (url.includes('none')) return fail({ name: 'PLAYER_ERROR_NO_SUCH_FILE' });
      this.state = 'READY';
      done();
    }, 50);
  }
  play() {
    this.check('play', PREPARED);
    this.state = 'PLAYING';
  }
  pause() {
    this.check('pause', ['PLAYING']);
    this.state = 'PAUSED';
  }
  /**
   * Ends in PAUSED even if the stream was only READY.
   */
  suspend() {
    this.check('suspend', PREPARED);
    this.state = 'PAUSED';
  }
  /**
   * Leaves the state as it is: a suspended stream stays PAUSED until `play`.
   */
  restore() {
    this.check('restore', PREPARED);
  }
  seekTo(...[time, done]: Parameters<AVPlay['seekTo']>) {
    // The empty list allows no state, so a second seek is rejected while one is pending.
    this.check('seekTo', this.isSeeking ? [] : PREPARED, time);
    this.isSeeking = true;
    setTimeout(() => {
      // Cleared even if the callback is skipped, so a later seek is accepted.
      this.isSeeking = false;
      this.time = time;
      if (!this.skipsSeekCallback) done();
    }, 50);
  }
  getState = () => this.state;
  getCurrentTime() {
    this.check('getCurrentTime', PREPARED);
    return this.time;
  }
  getDuration() {
    this.check('getDuration', PREPARED);
    return this.isLive() ? 0 : 60_000;
  }
  getTotalTrackInfo() {
    this.check('getTotalTrackInfo', PREPARED);
    return tracks;
  }
  /**
   * Gives the selected track of each type. It is subject to the state check of
   * `getTotalTrackInfo`.
   */
  getCurrentStreamInfo = () =>
    this.getTotalTrackInfo().filter(({ type, index }) => this.chosen[type] === index);
  setSelectTrack(type: AVPlayTrack['type'], index: number) {
    this.check('setSelectTrack', PREPARED, type, index);
    this.chosen[type] = index;
  }
  setSilentSubtitle(isSilent: boolean) {
    this.check('setSilentSubtitle', PREPARED, isSilent);
  }
  setSpeed(rate: number) {
    // A rate of 2 is accepted during playback, whereas 1.5 is rejected in every state.
    this.check('setSpeed', Number.isInteger(rate) ? ['PLAYING'] : [], rate);
  }
  setListener(listener: AVPlayListener) {
    this.listener = listener;
  }
  setDisplayMethod() {}
  setDisplayRect(...rectangle: Parameters<AVPlay['setDisplayRect']>) {
    this.check('setDisplayRect', ['IDLE', ...PREPARED], ...rectangle);
  }
  setDrm(...args: Parameters<AVPlay['setDrm']>) {
    // A licence can also be installed after preparation. Other DRM calls must precede it, while
    // the state is IDLE.
    const isLicence = args[1] === 'InstallLicense';
    this.check('setDrm', isLicence ? ['IDLE', ...PREPARED] : ['IDLE'], ...args);
  }
  getStreamingProperty(type: string) {
    this.check('getStreamingProperty', PREPARED);
    if (type === 'IS_LIVE') return this.isLive() ? '1' : '0';
    return type === 'GET_LIVE_DURATION' ? '200000|500000' : '';
  }
  setStreamingProperty(type: string, value: string) {
    this.check('setStreamingProperty', ['IDLE'], type, value);
  }

  private isLive = () => this.url.includes('live');

  /**
   * Throws before the caller has changed anything. For example, `play` on a new instance records
   * "play while NONE" in `rejectedCalls`. Allowed getters are left out of `calls`, but rejected
   * ones are recorded.
   */
  private check(name: string, states: State[], ...args: unknown[]) {
    const call = [name, ...args].join(' ');
    if (!states.includes(this.state)) {
      rejectedCalls.push(`${call} while ${this.state}`);
      throw new Error('PLAYER_ERROR_INVALID_STATE');
    }
    if (!name.startsWith('get')) calls.push(call);
  }
}

export const avplay = new FakeAVPlay();
window.webapis = { avplay };
