import { sameNames } from '../../../../../foundation/sameNames';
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

export const GoogleImaClientSideEvents = sameNames(
  'CUE_POINTS_CHANGED',
  'IS_PLAYING_BREAK_CHANGED',
  'IS_SKIPPABLE_STATE_CHANGED',
  'IS_FULLSCREEN_ALLOWED_CHANGED',
  'IS_PICTURE_IN_PICTURE_ALLOWED_CHANGED',
);

interface Config {
  /** Says which advertisements there are. */
  adTagUrl?: string;
}

interface Ads {
  ima: GoogleIma;
  container: HTMLElement;
  display: AdDisplayContainer;
  loader: AdsLoader;
  manager?: AdsManager;
  /** The one that plays, or played last. */
  ad?: Ad;
}

const playableOf = (manager: AdsManager, player: Player): Playable => ({
  async play() {
    manager.resume();
    player.emit(EventTypes.PLAYING);
  },
  pause: () => manager.pause(),
});

/** For advertisements that the vendor's script shows over the picture, while the film waits. */
export class GoogleImaClientSidePlugin extends AdvertisingPluginBase {
  private readonly log;
  /** Those of the video that plays. */
  private ads?: Ads;

  constructor(
    player: Player,
    private readonly config: Config = {},
  ) {
    super(player);
    this.log = player.getServices().log.createLogger('Advertisements');
    // A film that waits for the viewer is not to begin with an advertisement by itself.
    player.on(EventTypes.PLAYING, () => this.requestAds());
    player.on(EventTypes.ENDED, () => this.ads?.loader.contentComplete());
    player.on(EventTypes.RESIZE, ({ width, height }) =>
      this.ads?.manager?.resize(width, height, this.ads.ima.ViewMode.NORMAL),
    );
  }

  getIsActive = () => this.ads !== undefined;
  getAdContainer = () => this.ads?.container;
  getAdsManager = () => this.ads?.manager;
  /** Under any other advertisement the film goes on, and it is no break. */
  getIsPlayingLinearBreak = () => this.standing.isPlayingBreak;
  getIsFullscreenAllowed = () => this.standing.isFullscreenAllowed;
  getIsPictureInPictureAllowed = () => this.standing.isPictureInPictureAllowed;

  override getBreakStatus(): BreakStatus | undefined {
    const { ad, manager } = this.ads ?? {};
    if (!ad || !manager || !this.standing.isPlayingBreak) return undefined;
    const group = ad.getAdPodInfo();
    const duration = ad.getDuration();
    return {
      breakClipCount: group.getTotalAds(),
      breakClipIndex: group.getAdPosition() - 1,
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
    loader.addEventListener(ima.AdErrorEvent.Type.AD_ERROR, this.giveUp);
    loader.addEventListener(ima.AdsManagerLoadedEvent.Type.ADS_MANAGER_LOADED, (event) => {
      if (ads !== this.ads) return;
      ads.manager = event.getAdsManager(video);
      this.follow(ads.manager, ima);
      const { clientWidth, clientHeight } = this.player.getRootElement();
      ads.manager.init(clientWidth, clientHeight, ima.ViewMode.NORMAL);
      ads.manager.start();
    });
    const request = new ima.AdsRequest();
    request.adTagUrl = adTagUrl;
    loader.requestAds(request);
  }

  private follow(manager: AdsManager, { AdErrorEvent, AdEvent }: GoogleIma) {
    // A break after the film has a place below 0.
    const placeOf = (time: number) => (time < 0 ? this.player.getDuration() : time);
    const places = manager.getCuePoints().map(placeOf);
    this.change({ cuePoints: places.map((time) => ({ start: time, end: time, played: false })) });

    const on = (type: string, listener: (ad: Ad | null) => void) =>
      manager.addEventListener(type, (event) => {
        if (manager === this.ads?.manager) listener(event.getAd());
      });
    on(AdEvent.Type.CONTENT_PAUSE_REQUESTED, () => {
      this.player.interruptWith(playableOf(manager, this.player));
      this.setIsPlayingBreak(true);
    });
    on(AdEvent.Type.CONTENT_RESUME_REQUESTED, () => this.goOn());
    on(AdEvent.Type.SKIPPABLE_STATE_CHANGED, () =>
      this.change({ isAdSkippable: manager.getAdSkippableState() }),
    );
    on(AdEvent.Type.STARTED, (ad) => {
      if (!ad || !this.ads) return;
      this.ads.ad = ad;
      const start = placeOf(ad.getAdPodInfo().getTimeOffset());
      const cuePoints = this.standing.cuePoints.map((point) =>
        point.start === start ? { ...point, played: true } : point,
      );
      this.change({ cuePoints });
    });
    manager.addEventListener(AdErrorEvent.Type.AD_ERROR, this.giveUp);
  }

  private setIsPlayingBreak(isPlayingBreak: boolean) {
    if (this.ads) this.ads.container.style.pointerEvents = isPlayingBreak ? 'auto' : 'none';
    this.change({
      isPlayingBreak,
      isPlayingClickableBreak: isPlayingBreak,
      isAdSkippable: false,
      // Where only the film's own element can fill the screen, the advertisement would not be seen.
      isFullscreenAllowed: !isPlayingBreak || fullscreen.isEnabled,
      isPictureInPictureAllowed: !isPlayingBreak,
    });
  }

  private goOn() {
    this.setIsPlayingBreak(false);
    this.player.interruptWith(undefined);
    // A refusal has been told as an event by then.
    if (!this.player.getHasEnded()) this.player.play().catch(() => {});
  }

  private readonly giveUp = () => {
    this.log.warn('The film goes on without advertisements');
    if (!this.ads) return;
    this.ads.manager?.destroy();
    this.ads.manager = undefined;
    if (this.getIsPlayingBreak()) this.goOn();
  };

  protected override rest() {
    this.ads?.manager?.destroy();
    this.ads?.loader.destroy();
    this.ads?.display.destroy();
    this.ads?.container.remove();
    this.ads = undefined;
    super.rest();
  }
}

export const isGoogleImaClientSidePlugin = (plugin: object) =>
  plugin instanceof GoogleImaClientSidePlugin;

export const addGoogleImaClientSide = (config: Config = {}) =>
  addConfig({
    plugins: [plugin({ name: 'googleImaClientSide', Plugin: GoogleImaClientSidePlugin, config })],
  });
