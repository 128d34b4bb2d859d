import { AutoCastPolicy, type CastState, CastStates } from '../constants';
import { EventTypes } from '../events';
import type { Player } from '../Player';
import type { PlayerTextTrack } from '../types';
import { ChromecastHandler } from './ChromecastHandler';
import { type CastContext, type CastScript, getCastScript } from './castScript';

/** Lets the videos of a player go on at a receiver, and back on the set when that one is left. */
export class Casting {
  private script?: CastScript;
  private context?: CastContext;
  private state: CastState = CastStates.NO_DEVICES_AVAILABLE;
  /** The viewer asked for it, whatever the policy says. */
  private isWanted = false;
  /** The captions that were shown when the receiver took over. */
  private textTrack?: PlayerTextTrack;

  constructor(private readonly player: Player) {
    if (!player.getConfig().cast.enabled) return;
    this.connect();
    // The vendor's script may come later than the player, and than its first video.
    player
      .createSubscriptionContext()
      .on([EventTypes.LOAD_START, EventTypes.TIME_UPDATE], () => this.connect());
    player.on(EventTypes.HANDLER_CREATED, () => {
      if (this.isCasting()) this.tell();
    });
  }

  getCastState = () => this.state;
  getDeviceName = () => this.context?.getCurrentSession()?.getCastDevice().friendlyName;

  /** What plays everything while a receiver is connected. */
  getHandlers() {
    const session = this.context?.getCurrentSession();
    if (!this.script || !session || !this.isCasting()) return [];
    const { textTrack } = this;
    return [{ Handler: ChromecastHandler, config: { script: this.script, session, textTrack } }];
  }

  async start() {
    const { context } = this;
    if (!context) return;
    this.isWanted = true;
    const isConnected = context.getCastState() === CastStates.CONNECTED;
    if (isConnected && !this.isCasting()) return this.follow();
    try {
      // While it plays there, the vendor's dialog offers to end that.
      await context.requestSession();
    } catch {
      // The viewer chose none.
      this.isWanted = false;
    }
  }

  stop = () => this.context?.endCurrentSession(true);

  private isCasting = () => this.state === CastStates.CONNECTED;

  private connect() {
    const script = this.context ? undefined : getCastScript();
    if (!script) return;
    const context = script.CastContext.getInstance();
    const type = script.CastContextEventType.CAST_STATE_CHANGED;
    context.addEventListener(type, this.follow);
    this.player.on(EventTypes.DESTROYING, () => {
      context.removeEventListener(type, this.follow);
      this.markElement(false);
    });
    this.script = script;
    this.context = context;
    this.follow();
  }

  private readonly follow = () => {
    const state = this.getAllowedState();
    if (state === this.state) return;
    const wasCasting = this.isCasting();
    if (wasCasting) this.isWanted = false;
    // Where the video is can be asked only as long as its handler stands.
    const request = this.player.createResumeRequest();
    this.textTrack = this.player.getCurrentTextTrack();
    this.state = state;
    this.tell();
    this.markElement(this.isCasting());
    // A failure is told as an event.
    if (request && wasCasting !== this.isCasting()) this.player.reload(request).catch(() => {});
  };

  private markElement(isCasting: boolean) {
    const { castingClassName } = this.player.getConfig().cast;
    this.player.getRootElement().classList.toggle(castingClassName, isCasting);
  }

  /** A receiver that is connected without the viewer's asking may have to wait. */
  private getAllowedState(): CastState {
    const state = this.context?.getCastState() ?? CastStates.NO_DEVICES_AVAILABLE;
    if (state !== CastStates.CONNECTED || this.isCasting() || this.isWanted) return state;
    const isWelcome =
      this.player.getConfig().cast.autoCastPolicy === AutoCastPolicy.WHEN_IDLE &&
      !this.player.getIsPlaying();
    return isWelcome ? state : CastStates.NOT_CONNECTED;
  }

  private tell() {
    const deviceName = this.getDeviceName();
    this.player.emit(EventTypes.CAST_STATE_CHANGE, { castState: this.state, deviceName });
  }
}
