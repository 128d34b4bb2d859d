import { stringEnum } from '../../../../../foundation/stringEnum';
import { addConfig, plugin } from '../../config';
import { AdvertisingPluginBase } from './AdvertisingPluginBase';
import { createAdContainer, getGoogleIma, type StreamEvent, type StreamManager } from './googleIma';

export const GoogleImaDaiEvents = stringEnum(
  'LOADED',
  'CUE_POINTS_CHANGED',
  'IS_PLAYING_BREAK_CHANGED',
  'IS_PLAYING_CLICKABLE_BREAK_CHANGED',
);

export const isStreamEvent = (event: object): event is StreamEvent => 'getStreamData' in event;

/**
 * Reports the advertisement breaks of streams into which Google's Dynamic Ad Insertion has put
 * advertisements.
 */
export class GoogleImaDaiPlugin extends AdvertisingPluginBase {
  private streamManager?: StreamManager;
  private adContainer?: HTMLElement;

  getIsActive = () => this.streamManager !== undefined;
  getStreamManager = () => this.streamManager;

  /** Returns the element in which the Google IMA SDK displays the controls of an advertisement. */
  getAdContainer() {
    this.adContainer ??= createAdContainer(this.player.getRootElement());
    return this.adContainer;
  }

  /**
   * Sets the stream manager that has requested the current stream. Its events report the advertisement
   * breaks.
   */
  setStreamManager(streamManager: StreamManager) {
    const types = getGoogleIma()?.dai?.api.StreamEvent.Type;
    if (!types) return;
    this.streamManager = streamManager;
    const on = (type: string, listener: (event: StreamEvent) => void) =>
      streamManager.addEventListener(type, (event) => {
        if (streamManager === this.streamManager) listener(event);
      });
    on(types.LOADED, (originalEvent) => {
      this.emit(GoogleImaDaiEvents.LOADED, { originalEvent });
    });
    on(types.CUEPOINTS_CHANGED, (event) =>
      this.updateState({ cuePoints: event.getStreamData().cuepoints ?? [] }),
    );
    on(types.AD_BREAK_STARTED, () => this.setIsPlayingBreak(true));
    on(types.AD_BREAK_ENDED, () => this.setIsPlayingBreak(false));
    on(types.AD_PROGRESS, (event) => {
      const progress = event.getStreamData().adProgressData;
      this.breakStatus = progress && {
        breakClipCount: progress.totalAds,
        breakClipIndex: progress.adPosition - 1,
        currentBreakClipDuration: progress.duration,
        currentBreakClipTime: progress.currentTime,
      };
    });
  }

  /**
   * Updates the state when a break begins or ends. Each break counts as clickable: the SDK handles
   * clicks itself, and doesn't report whether an advertisement has a link.
   */
  private setIsPlayingBreak(isPlayingBreak: boolean) {
    if (!isPlayingBreak) this.breakStatus = undefined;
    if (this.adContainer) this.adContainer.style.pointerEvents = isPlayingBreak ? 'auto' : 'none';
    this.updateState({ isPlayingBreak, isPlayingClickableBreak: isPlayingBreak });
  }

  protected override reset() {
    this.streamManager = undefined;
    this.adContainer?.remove();
    this.adContainer = undefined;
    super.reset();
  }
}

export const isGoogleImaDaiPlugin = (plugin: object) => plugin instanceof GoogleImaDaiPlugin;

export const addGoogleImaDai = () =>
  addConfig({ plugins: [plugin({ name: 'googleImaDai', Plugin: GoogleImaDaiPlugin })] });
