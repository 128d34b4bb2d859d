import { stringEnum } from '../../../../../foundation/stringEnum';
import { fullscreen } from '../../browser/fullscreen';
import { addConfig, plugin } from '../../config';
import { EventTypes } from '../../events';
import type { Player } from '../../Player';
import type { Playable } from '../../types';
import { AdvertisingPluginBase } from './AdvertisingPluginBase';
import type { BreakStatus } from './breaks';
import {
  type Ad,
  type AdDisplayContainer,
  type AdsLoader,
  type AdsManager,
  createAdContainer,
  type GoogleIma,
  getGoogleIma,
} from './googleIma';

export const GoogleImaClientSideEvents = stringEnum(
  'CUE_POINTS_CHANGED',
  'IS_PLAYING_BREAK_CHANGED',
  'IS_SKIPPABLE_STATE_CHANGED',
  'IS_FULLSCREEN_ALLOWED_CHANGED',
  'IS_PICTURE_IN_PICTURE_ALLOWED_CHANGED',
);

interface Config {
  /** URL from which the Google IMA SDK requests the advertisements. */
  adTagUrl?: string;
}

interface Ads {
  ima: GoogleIma;
  container: HTMLElement;
  display: AdDisplayContainer;
  loader: AdsLoader;
  manager?: AdsManager;
  /** The advertisement that was started last. */
  ad?: Ad;
}

const createPlayable = (manager: AdsManager, player: Player): Playable => ({
  async play() {
    manager.resume();
    player.emit(EventTypes.PLAYING);
  },
  pause: () => manager.pause(),
});

/** Plays advertisements with the Google IMA SDK, which displays them on top of the paused film. */
export class GoogleImaClientSidePlugin extends AdvertisingPluginBase {
  private readonly log;
  /**
   * Objects of the Google IMA SDK for the current video. Undefined until the video has begun to play.
   */
  private ads?: Ads;

  constructor(
    player: Player,
    private readonly config: Config = {},
  ) {
    super(player);
    this.log = player.getServices().log.createLogger('Advertisements');
    // Request advertisements only when the film plays: a paused film must not start with an
    // advertisement.
    player.on(EventTypes.PLAYING, () => this.requestAds());
    player.on(EventTypes.ENDED, () => this.ads?.loader.contentComplete());
    player.on(EventTypes.RESIZE, ({ width, height }) =>
      this.ads?.manager?.resize(width, height, this.ads.ima.ViewMode.NORMAL),
    );
  }

  getIsActive = () => this.ads !== undefined;
  getAdContainer = () => this.ads?.container;
  getAdsManager = () => this.ads?.manager;
  /**
   * Whether an advertisement interrupts the film. Advertisements that are displayed while the film
   * continues don't count.
   */
  getIsPlayingLinearBreak = () => this.state.isPlayingBreak;
  getIsFullscreenAllowed = () => this.state.isFullscreenAllowed;
  getIsPictureInPictureAllowed = () => this.state.isPictureInPictureAllowed;

  override getBreakStatus(): BreakStatus | undefined {
    const { ad, manager } = this.ads ?? {};
    if (!ad || !manager || !this.state.isPlayingBreak) return undefined;
    const pod = ad.getAdPodInfo();
    const duration = ad.getDuration();
    return {
      breakClipCount: pod.getTotalAds(),
      breakClipIndex: pod.getAdPosition() - 1,
      currentBreakClipDuration: duration,
      currentBreakClipTime: duration - manager.getRemainingTime(),
    };
  }

  private requestAds() {
    const ima = getGoogleIma();
    const { adTagUrl } = this.config;
    const video = this.player.getHandlerElement();
    if (!ima || !adTagUrl || !video || this.ads) return;
    const container = createAdContainer(this.player.getRootElement());
    const display = new ima.AdDisplayContainer(container, video);
    display.initialize();
    const loader = new ima.AdsLoader(display);
    const ads: Ads = { ima, container, display, loader };
    this.ads = ads;
    loader.addEventListener(ima.AdErrorEvent.Type.AD_ERROR, this.handleError);
    loader.addEventListener(ima.AdsManagerLoadedEvent.Type.ADS_MANAGER_LOADED, (event) => {
      if (ads !== this.ads) return;
      ads.manager = event.getAdsManager(video);
      this.listenTo(ads.manager, ima);
      const { clientWidth, clientHeight } = this.player.getRootElement();
      ads.manager.init(clientWidth, clientHeight, ima.ViewMode.NORMAL);
      ads.manager.start();
    });
    const request = new ima.AdsRequest();
    request.adTagUrl = adTagUrl;
    loader.requestAds(request);
  }

  private listenTo(manager: AdsManager, { AdErrorEvent, AdEvent }: GoogleIma) {
    // Convert negative times to the end of the film: they stand for a break after the film.
    const toTime = (time: number) => (time < 0 ? this.player.getDuration() : time);
    const times = manager.getCuePoints().map(toTime);
    this.updateState({
      cuePoints: times.map((time) => ({ start: time, end: time, played: false })),
    });

    const on = (type: string, listener: (ad: Ad | null) => void) =>
      manager.addEventListener(type, (event) => {
        if (manager === this.ads?.manager) listener(event.getAd());
      });
    on(AdEvent.Type.CONTENT_PAUSE_REQUESTED, () => {
      this.player.interruptWith(createPlayable(manager, this.player));
      this.setIsPlayingBreak(true);
    });
    on(AdEvent.Type.CONTENT_RESUME_REQUESTED, () => this.resumeFilm());
    on(AdEvent.Type.SKIPPABLE_STATE_CHANGED, () =>
      this.updateState({ isAdSkippable: manager.getAdSkippableState() }),
    );
    on(AdEvent.Type.STARTED, (ad) => {
      if (!ad || !this.ads) return;
      this.ads.ad = ad;
      const start = toTime(ad.getAdPodInfo().getTimeOffset());
      const cuePoints = this.state.cuePoints.map((point) =>
        point.start === start ? { ...point, played: true } : point,
      );
      this.updateState({ cuePoints });
    });
    manager.addEventListener(AdErrorEvent.Type.AD_ERROR, this.handleError);
  }

  private setIsPlayingBreak(isPlayingBreak: boolean) {
    if (this.ads) this.ads.container.style.pointerEvents = isPlayingBreak ? 'auto' : 'none';
    this.updateState({
      isPlayingBreak,
      isPlayingClickableBreak: isPlayingBreak,
      isAdSkippable: false,
      // Forbid fullscreen mode during advertisements if the browser supports it only for the video
      // element, because the advertisement wouldn't be visible.
      isFullscreenAllowed: !isPlayingBreak || fullscreen.isEnabled,
      isPictureInPictureAllowed: !isPlayingBreak,
    });
  }

  private resumeFilm() {
    this.setIsPlayingBreak(false);
    this.player.interruptWith(undefined);
    // Ignore the rejection: the player also reports the failure as an event.
    if (!this.player.getHasEnded()) this.player.play().catch(() => {});
  }

  private readonly handleError = () => {
    this.log.warn('The advertisements failed. The film continues without them.');
    if (!this.ads) return;
    this.ads.manager?.destroy();
    this.ads.manager = undefined;
    if (this.getIsPlayingBreak()) this.resumeFilm();
  };

  protected override reset() {
    this.ads?.manager?.destroy();
    this.ads?.loader.destroy();
    this.ads?.display.destroy();
    this.ads?.container.remove();
    this.ads = undefined;
    super.reset();
  }
}

export const isGoogleImaClientSidePlugin = (plugin: object) =>
  plugin instanceof GoogleImaClientSidePlugin;

export const addGoogleImaClientSide = (config: Config = {}) =>
  addConfig({
    plugins: [plugin({ name: 'googleImaClientSide', Plugin: GoogleImaClientSidePlugin, config })],
  });
