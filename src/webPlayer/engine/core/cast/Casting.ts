import { AutoCastPolicy, type CastState, CastStates } from '../constants';
import { EventTypes } from '../events';
import type { Player } from '../Player';
import type { PlayerTextTrack } from '../types';
import { ChromecastHandler } from './ChromecastHandler';
import { type CastContext, type CastSdk, getCastSdk } from './castSdk';

/**
 * Moves the current video to a cast receiver and, when the receiver disconnects, back to the device.
 */
export class Casting {
  private sdk?: CastSdk;
  private context?: CastContext;
  private state: CastState = CastStates.NO_DEVICES_AVAILABLE;
  /** Whether the viewer has started casting. If so, `autoCastPolicy` is ignored. */
  private isRequested = false;
  /** The text track that was shown when casting began. The receiver shows it, too. */
  private textTrack?: PlayerTextTrack;

  constructor(private readonly player: Player) {
    if (!player.getConfig().cast.enabled) return;
    this.initialize();
    // Look for the cast SDK again while videos load and play, because the SDK may load later than the
    // player.
    player
      .createSubscriptionContext()
      .on([EventTypes.LOAD_START, EventTypes.TIME_UPDATE], () => this.initialize());
    player.on(EventTypes.HANDLER_CREATED, () => {
      if (this.isCasting()) this.emitState();
    });
  }

  getCastState = () => this.state;
  getDeviceName = () => this.context?.getCurrentSession()?.getCastDevice().friendlyName;

  /**
   * Returns a list with the handler class for the cast receiver and its configuration. The list is
   * empty while the player isn't casting.
   */
  getHandlers() {
    const session = this.context?.getCurrentSession();
    if (!this.sdk || !session || !this.isCasting()) return [];
    const { textTrack } = this;
    return [{ Handler: ChromecastHandler, config: { sdk: this.sdk, session, textTrack } }];
  }

  async start() {
    const { context } = this;
    if (!context) return;
    this.isRequested = true;
    const isConnected = context.getCastState() === CastStates.CONNECTED;
    if (isConnected && !this.isCasting()) return this.updateState();
    try {
      // Open the dialog of the cast SDK. While a video is being cast, the viewer can stop casting
      // there.
      await context.requestSession();
    } catch {
      // Reset `isRequested`, because the viewer has closed the dialog without choosing a receiver.
      this.isRequested = false;
    }
  }

  stop = () => this.context?.endCurrentSession(true);

  private isCasting = () => this.state === CastStates.CONNECTED;

  private initialize() {
    const sdk = this.context ? undefined : getCastSdk();
    if (!sdk) return;
    const context = sdk.CastContext.getInstance();
    const type = sdk.CastContextEventType.CAST_STATE_CHANGED;
    context.addEventListener(type, this.updateState);
    this.player.on(EventTypes.DESTROYING, () => {
      context.removeEventListener(type, this.updateState);
      this.updateClassName(false);
    });
    this.sdk = sdk;
    this.context = context;
    this.updateState();
  }

  private readonly updateState = () => {
    const state = this.getAllowedState();
    if (state === this.state) return;
    const wasCasting = this.isCasting();
    if (wasCasting) this.isRequested = false;
    // Read the position and the text track before the handler is replaced, because the new handler
    // doesn't know them.
    const request = this.player.createResumeRequest();
    this.textTrack = this.player.getCurrentTextTrack();
    this.state = state;
    this.emitState();
    this.updateClassName(this.isCasting());
    // Ignore the rejection: the player also reports the failure as an event.
    if (request && wasCasting !== this.isCasting()) this.player.reload(request).catch(() => {});
  };

  private updateClassName(isCasting: boolean) {
    const { castingClassName } = this.player.getConfig().cast;
    this.player.getRootElement().classList.toggle(castingClassName, isCasting);
  }

  /**
   * Returns the state of the cast SDK, or `NOT_CONNECTED` if `autoCastPolicy` doesn't allow the
   * connected receiver to take over playback.
   */
  private getAllowedState(): CastState {
    const state = this.context?.getCastState() ?? CastStates.NO_DEVICES_AVAILABLE;
    if (state !== CastStates.CONNECTED || this.isCasting() || this.isRequested) return state;
    const isAllowed =
      this.player.getConfig().cast.autoCastPolicy === AutoCastPolicy.WHEN_IDLE &&
      !this.player.getIsPlaying();
    return isAllowed ? state : CastStates.NOT_CONNECTED;
  }

  private emitState() {
    const deviceName = this.getDeviceName();
    this.player.emit(EventTypes.CAST_STATE_CHANGE, { castState: this.state, deviceName });
  }
}
