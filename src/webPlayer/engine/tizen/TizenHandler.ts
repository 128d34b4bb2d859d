/*
 * Translates the player's handler interface into calls of AVPlay. `load` resolves a source, `open`
 * has it prepared with its bitrate limit and licences, and `startPlayback` then applies tracks and
 * start position before playback begins. Changes travel back through the `events` subject of
 * `TizenVideo`, from which `configureEvents` derives the observables of the handler. The handler
 * itself keeps the chosen level, tracks and pending start position, so that `openAgain` can
 * restore them when a new bitrate limit forces the video to be opened again.
 */
import {
  BehaviorSubject,
  filter,
  from,
  map,
  merge,
  type Observable,
  takeUntil,
  throttleTime,
} from 'rxjs';
import { type BandwidthUsage, CanPlaySource, ErrorTypes, ReadyStates } from '../core/constants';
import { EventTypes } from '../core/events';
import { HandlerBase } from '../core/handlers/HandlerBase';
import { AUTO_LEVEL } from '../core/levels';
import { observeChanges } from '../core/observeChanges';
import type { Player } from '../core/Player';
import { errorToString } from '../core/tools';
import { findPreferredTrack } from '../core/tracks/findPreferredTrack';
import type {
  LoadRequest,
  PlayerAudioTrack,
  PlayerTextTrack,
  ResolvedSource,
  VideoLevel,
} from '../core/types';
import {
  type AVPlay,
  AVPlayError,
  AVPlayEvent,
  AVPlayStreamingPropertyType,
  AVPlayStreamType,
} from './avplay';
import { TIZEN_HANDLER_ID } from './identity';
import { fetchLicence, installLicence, setUpLicences } from './licences';
import { TizenCaptions } from './TizenCaptions';
import { TizenTracks } from './TizenTracks';
import { TizenVideo, type VideoEvent } from './TizenVideo';

/**
 * Errors without an entry, such as `PLAYER_ERROR_SEEK_FAILED`, are reported as `UNKNOWN` by the
 * `onerror` callback.
 */
const errorTypes: Partial<Record<string, keyof typeof ErrorTypes>> = {
  [AVPlayError.PLAYER_ERROR_NO_SUCH_FILE]: ErrorTypes.TOTAL_FAILURE,
  [AVPlayError.PLAYER_ERROR_NOT_SUPPORTED_FILE]: ErrorTypes.TOTAL_FAILURE,
  [AVPlayError.PLAYER_ERROR_INVALID_URI]: ErrorTypes.TOTAL_FAILURE,
  [AVPlayError.PLAYER_ERROR_CONNECTION_FAILED]: ErrorTypes.SOURCE_ERROR,
};

/**
 * Plays streams with AVPlay, the media player of Tizen televisions. The video is displayed behind the
 * page.
 */
export class TizenHandler extends HandlerBase<AVPlay> {
  /**
   * Matches DASH and HLS types regardless of case: `application/x-mpegURL` gives `PROBABLY` if
   * AVPlay exists, `video/mp4` gives `NO`.
   */
  static canPlayType(contentType: string): CanPlaySource {
    const isStream = /dash\+xml|mpegurl/i.test(contentType);
    return isStream && window.webapis?.avplay ? CanPlaySource.PROBABLY : CanPlaySource.NO;
  }

  private readonly elementSource = new BehaviorSubject<HTMLElement | undefined>(undefined);
  /**
   * Stays true while the same source is opened again. `startPlayback` relies on this to tell a new
   * source from a reopened one.
   */
  private readonly readySource = new BehaviorSubject({ isReady: false });
  private readonly video: TizenVideo;
  private readonly tracks: TizenTracks;
  private readonly captions: TizenCaptions;
  private readonly subscription;

  private source?: ResolvedSource;
  /**
   * Position to go to once the video is prepared. Undefined when no start or seek is waiting.
   */
  private startPosition?: number | Date;
  private levels = [AUTO_LEVEL];
  private level = AUTO_LEVEL;
  /** The bitrate limits with which the video was opened. Undefined if all bitrates are allowed. */
  private openedBitrates?: string;
  /**
   * The wanted tracks are stored here because `startPlayback` has to select them again after each
   * opening.
   */
  private audioTrack?: PlayerAudioTrack;
  private textTrack?: PlayerTextTrack;

  constructor(player: Player) {
    super('Tizen', TIZEN_HANDLER_ID, player);
    const avplay = window.webapis?.avplay;
    if (!avplay) throw new Error('AVPlay is not available on this device');
    const { localization, log } = player.getServices();
    this.captions = new TizenCaptions(player.getRootElement(), player.getHtmlTextTrackContainer());
    this.tracks = new TizenTracks(avplay, localization);
    this.video = new TizenVideo(avplay, log.createLogger('TizenHandler'), {
      onerror: (type) =>
        this.emitError({
          type: errorTypes[type] ?? ErrorTypes.UNKNOWN,
          message: `AVPlay cannot play the source: ${type}`,
        }),
      onevent: (type, data) => this.handleEvent(type, data),
      onsubtitlechange: (milliseconds, text) => this.captions.show(text, Number(milliseconds)),
    });
    // Needs `this.video`, because `when` reads its `events` immediately.
    this.configureEvents();
    // Captions from a file follow the playback time, whereas those of the stream arrive through
    // `onsubtitlechange`.
    this.onTimeUpdate.subscribe(() => this.captions.updateFromFile(this.getCurrentTime()));
    this.subscription = player.createSubscriptionContext();
    // AVPlay draws into a rectangle given in screen coordinates, so it doesn't follow the layout
    // of the page by itself.
    this.subscription.on(EventTypes.RESIZE, () => this.video.fitTo(player.getRootElement()));
  }

  private configureEvents() {
    this.onElementCreated = this.elementSource.pipe(filter((element) => element !== undefined));
    this.onReady = this.readySource;
    this.bindMediaEvents((type) => this.when(type));
    // Limit how often the seekable range of a live stream is read, because it moves all the time.
    const rangeChanges = this.when('timeupdate').pipe(
      throttleTime(this.getTargetDuration() * 1000),
    );
    // `loadeddata` bypasses the throttling, so the duration of a new source is read at once.
    this.onDurationChange = observeChanges(merge(this.when('loadeddata'), rangeChanges), () =>
      this.readDuration(),
    );
    this.onLevelChange = observeChanges(this.when('loadeddata', 'levelchange'), () =>
      this.readLevels(),
    );
    // The setters of the tracks emit `trackchange`, even if AVPlay rejects the selection. The
    // tracks are therefore read again here.
    const tracks = this.when('loadeddata', 'trackchange');
    this.onAudioTrackChange = observeChanges(tracks, () => ({
      audioTracks: this.getAudioTracks(),
      currentAudioTrack: this.getCurrentAudioTrack(),
    }));
    this.onTextTrackChange = observeChanges(tracks, () => ({
      textTracks: this.getTextTracks(),
      currentTextTrack: this.getCurrentTextTrack(),
    }));
  }

  private when(...types: VideoEvent[]): Observable<undefined> {
    return this.video.events.pipe(
      filter((event) => types.includes(event)),
      map(() => undefined),
    );
  }

  /**
   * Answers the Widevine challenge of AVPlay with a licence. Other events, and sources without
   * Widevine settings, are ignored. A failure to fetch or install the licence ends up in
   * `reportFailure`.
   */
  private handleEvent(type: string, data: string) {
    const widevine = this.source?.drm?.widevine;
    if (type !== AVPlayEvent.PLAYER_MSG_DRM_CHALLENGE_DATA || !widevine) return;
    // Ignore the licence if the video was closed in the meantime.
    from(fetchLicence(widevine, data))
      .pipe(
        takeUntil(this.video.closing),
        map((licence) => installLicence(this.video.avplay, licence)),
      )
      .subscribe({ error: this.reportFailure });
  }

  /**
   * An arrow function, because it is passed on as a bare callback and still needs `this`.
   */
  private readonly reportFailure = (error: unknown) =>
    this.emitError({ type: ErrorTypes.TOTAL_FAILURE, message: errorToString(error) });

  override getElement() {
    return this.elementSource.value;
  }
  override getEngine() {
    return this.video.avplay;
  }

  override async load(request: LoadRequest) {
    await super.load(request);
    this.readySource.next({ isReady: false });
    if (!this.getElement()) this.elementSource.next(this.createElement());
    const source = await this.resolveSource(request.source);
    // Resolving takes time. If another request has become current meanwhile, the outdated source
    // must not be opened.
    if (this.mediaInfo !== request) return;
    this.source = source;
    this.tracks.externalTracks = this.getExternalTextTracks(source);
    // A seek made while the source was being resolved wins: after `seekTo(30)`, a `startFrom` of
    // 10 is ignored.
    this.startPosition ??= request.startFrom;
    this.video.events.next('loadstart');
    this.handleAutoplay();
    await this.open();
  }

  /** Creates the element through which the video behind the page is visible. */
  private createElement() {
    const element = document.createElement('object');
    element.type = 'application/avplayer';
    Object.assign(element.style, { display: 'block', width: '100%', height: '100%' });
    this.getPlayer().getRootElement().append(element);
    return element;
  }

  private async open() {
    const { source, video } = this;
    if (!source) return;
    // Recorded before opening, so that `applyBitrates` can notice a change made during
    // preparation.
    this.openedBitrates = this.getAllowedBitrates();
    try {
      // The callback runs after AVPlay has opened the URL but before it prepares the video.
      // Licences and bitrates have to be set in this gap.
      const isOpen = await video.open(source.url, () => {
        video.fitTo(this.getPlayer().getRootElement());
        setUpLicences(video.avplay, source.drm);
        const { ADAPTIVE_INFO } = AVPlayStreamingPropertyType;
        if (this.openedBitrates)
          video.avplay.setStreamingProperty(ADAPTIVE_INFO, this.openedBitrates);
      });
      // False means that the video was closed or opened anew during preparation, so this call must
      // not start anything.
      if (isOpen) await this.startPlayback();
    } catch (error) {
      this.reportFailure(error);
    }
  }

  private async openAgain() {
    // Read the position before `open`, which closes the old video and thereby clears it. A video
    // at 42.5 seconds continues there, and one that has ended starts at 0. A start position that
    // is still waiting takes precedence.
    this.startPosition ??= this.video.getResumeTime();
    await this.open();
  }

  private async startPlayback() {
    const { isReady } = this.readySource.value;
    // Only a new source gets the default tracks. After reopening, the viewer's choices are kept.
    if (!isReady) this.selectInitialTracks();
    if (this.audioTrack) this.setCurrentAudioTrack(this.audioTrack);
    // Also called without a track, because AVPlay then has to be told to silence its subtitles.
    this.setCurrentTextTrack(this.textTrack);
    const position = this.startPosition;
    // Cleared before the seek, so that `getCurrentTime` returns the position of the video again
    // and a later `openAgain` doesn't reuse an old value.
    this.startPosition = undefined;
    if (position) await this.seekTo(position);
    // Stop if the video was closed, or if AVPlay has failed, in the meantime.
    if (!this.video.getIsPrepared()) return;
    this.video.playIfPossible();
    // Announce the source after its tracks and position are set, and once per load rather than
    // after each reopening.
    if (!isReady) {
      this.video.events.next('loadeddata');
      this.readySource.next({ isReady: true });
    }
    // Check the bitrates again, because the viewer may have chosen another quality in the meantime.
    await this.applyBitrates();
  }

  private selectInitialTracks() {
    const { defaultInitialAudioTrack, defaultInitialTextTrack } = this.getPlayer().getConfig();
    // The list is kept, so the levels remain available while the video is closed for reopening.
    this.levels = this.tracks.getLevels();
    this.audioTrack = findPreferredTrack(this.getAudioTracks(), defaultInitialAudioTrack);
    this.textTrack = findPreferredTrack(this.getTextTracks(), defaultInitialTextTrack);
  }

  /**
   * Returns the bitrates that the viewer's settings allow, in the format of AVPlay. Undefined if all
   * bitrates are allowed.
   */
  private getAllowedBitrates(): string | undefined {
    // A fixed level takes precedence over the bandwidth limit. A level of 3000000 gives
    // `BITRATES=3000000~3000000`; automatic selection with a limit of 5000000 gives
    // `BITRATES=0~5000000`, and with an infinite limit undefined.
    const { bitrate, id } = this.level;
    if (id !== AUTO_LEVEL.id) return `BITRATES=${bitrate}~${bitrate}`;
    const maxBandwidth = this.getMaxBandwidth();
    return Number.isFinite(maxBandwidth) ? `BITRATES=0~${maxBandwidth}` : undefined;
  }

  /**
   * Opens the video again if the allowed bitrates have changed: AVPlay reads them only before it
   * prepares a video.
   */
  private async applyBitrates() {
    const hasChanged = this.openedBitrates !== this.getAllowedBitrates();
    // While the video is still being prepared, nothing happens here: `startPlayback` checks again
    // at its end.
    if (hasChanged && this.video.getIsPrepared()) await this.openAgain();
  }

  override reset() {
    // Closing also cancels waiting for AVPlay and for a licence. With the video closed, `pause`
    // has just the paused state to record.
    this.video.close();
    this.video.pause();
    this.captions.selectFile();
    this.source = undefined;
    this.startPosition = undefined;
    this.level = AUTO_LEVEL;
    this.levels = [AUTO_LEVEL];
    this.readySource.next({ isReady: false });
    super.reset();
  }

  override destroy() {
    this.startDestroying();
    // Must precede `video.destroy` and the `complete` calls, because resetting still emits events.
    this.reset();
    this.video.destroy();
    this.subscription.unsubscribe();
    this.getElement()?.remove();
    this.elementSource.next(undefined);
    this.elementSource.complete();
    this.readySource.complete();
    super.destroy();
  }

  override async play() {
    super.play();
    await this.video.play();
  }
  override pause() {
    super.pause();
    this.video.pause();
  }
  /**
   * Before the video is prepared, the target is merely stored, as the seekable range isn't known
   * yet. `startPlayback` calls this method again with it.
   */
  override async seekTo(position: number | Date) {
    if (!this.video.getIsPrepared()) {
      this.startPosition = position;
      return;
    }
    await this.video.seekTo(this.clampToSeekableRange(this.positionToTime(position)));
  }

  override getIsPaused() {
    return this.video.isPaused;
  }
  override getIsSeeking() {
    return this.video.getIsSeeking();
  }
  override getReadyState() {
    // Prepared counts as enough data, even while AVPlay is buffering.
    return this.video.getIsPrepared() ? ReadyStates.HAVE_ENOUGH_DATA : ReadyStates.HAVE_NOTHING;
  }
  override getCurrentTime() {
    // Report a waiting numeric position, so that the time doesn't drop to 0 while the video is
    // opened again. A `Date` can't be returned as seconds, so the video's own time is used.
    const { startPosition } = this;
    return typeof startPosition === 'number' ? startPosition : this.video.getCurrentTime();
  }
  override getDuration() {
    return this.video.getDuration();
  }
  override getIsLive() {
    return this.video.isLive;
  }
  override getSeekableRange() {
    return this.video.getSeekableRange();
  }
  override getStartDate() {
    return this.video.startDate;
  }
  override getSourceUrl() {
    return this.source?.url;
  }
  override getDimensions() {
    return this.tracks.getDimensions();
  }

  override getLevels() {
    return this.levels;
  }
  override getCurrentLevel() {
    return this.level;
  }
  /**
   * Emits the change at once, although reopening takes longer. Nothing waits for `applyBitrates`;
   * `open` reports failures itself.
   */
  override setCurrentLevel(level: VideoLevel) {
    this.level = level;
    this.video.events.next('levelchange');
    this.applyBitrates();
  }
  override setCurrentBandwidthUsage(usage: BandwidthUsage) {
    super.setCurrentBandwidthUsage(usage);
    // Doesn't reopen the video while a fixed level is chosen, because the limit then has no
    // influence on the allowed bitrates.
    this.applyBitrates();
  }

  override getAudioTracks() {
    return this.tracks.getAudioTracks();
  }
  override getCurrentAudioTrack() {
    return this.tracks.getCurrentAudioTrack();
  }
  override setCurrentAudioTrack(track: PlayerAudioTrack) {
    // Stored even if AVPlay rejects the call, so the track is tried again after the next opening.
    this.audioTrack = track;
    this.video.tryCommand(() =>
      this.video.avplay.setSelectTrack(AVPlayStreamType.AUDIO, Number(track.id)),
    );
    this.video.events.next('trackchange');
  }

  override getTextTracks() {
    return this.tracks.getTextTracks();
  }
  override getCurrentTextTrack() {
    return this.textTrack;
  }
  override setCurrentTextTrack(track?: PlayerTextTrack) {
    const { avplay, events } = this.video;
    // An index exists only for tracks of the stream, and 0 would be a valid one, hence the
    // comparisons with undefined. With index 2, AVPlay shows track 2 and no file is selected. A
    // track with `src` silences AVPlay and is shown from its file. Without a track, or with an
    // unknown one, both are off.
    const index = track && !track.src ? this.tracks.indexOf(track) : undefined;
    this.textTrack = track?.src || index !== undefined ? track : undefined;
    this.captions.selectFile(track?.src);
    this.video.tryCommand(() => {
      if (index !== undefined) avplay.setSelectTrack(AVPlayStreamType.TEXT, index);
      avplay.setSilentSubtitle(index === undefined);
    });
    events.next('trackchange');
  }
  override setHtmlTextTrackContainer(element: HTMLElement) {
    this.captions.moveTo(element);
  }

  override getPlaybackRate() {
    return this.video.getRate();
  }
  /**
   * Before playback, `TizenVideo` stores the speed and applies it once AVPlay plays.
   */
  override setPlaybackRate(rate: number) {
    this.video.setRate(rate);
  }
}
