import { EventEmitter } from '../../../../foundation/EventEmitter';
import { sameNames, type ValueOf } from '../../../../foundation/sameNames';
import { addConfig, plugin } from '../config';
import { EventTypes } from '../events';
import type { Player } from '../Player';

export const AirPlayStates = sameNames(
  'NOT_SUPPORTED',
  /** No other screen is in reach. */
  'DISABLED',
  'NOT_CONNECTED',
  'CONNECTED',
);
type AirPlayState = ValueOf<typeof AirPlayStates>;

export const AirPlayEvents = sameNames('AIR_PLAY_STATE_CHANGED');

/** A video element that can play on another screen. */
interface AirPlayElement extends HTMLElement {
  webkitCurrentPlaybackTargetIsWireless: boolean;
  webkitShowPlaybackTargetPicker: () => void;
}

const canAirPlay = (element?: HTMLElement): element is AirPlayElement =>
  element !== undefined && 'webkitShowPlaybackTargetPicker' in element;

const AVAILABILITY = 'webkitplaybacktargetavailabilitychanged';
const TARGET = 'webkitcurrentplaybacktargetiswirelesschanged';

/** Lets the viewer send the picture to another screen, where the browser can do so. */
export class AirPlayPlugin extends EventEmitter<{ AIR_PLAY_STATE_CHANGED: undefined }> {
  private element?: AirPlayElement;
  private state: AirPlayState = AirPlayStates.NOT_SUPPORTED;

  constructor(player: Player) {
    super();
    player.on(EventTypes.HANDLER_ELEMENT_CREATED, ({ handler }) =>
      this.follow(handler.getElement()),
    );
    player.on(EventTypes.HANDLER_ELEMENT_DESTROYING, () => this.follow());
  }

  getAirPlayState = () => this.state;
  showPlaybackTargetPicker = () => this.element?.webkitShowPlaybackTargetPicker();

  private follow(element?: HTMLElement) {
    this.element?.removeEventListener(AVAILABILITY, this.hearAvailability);
    this.element?.removeEventListener(TARGET, this.hearTarget);
    this.element = canAirPlay(element) ? element : undefined;
    // The browser tells of the screens in reach once somebody listens.
    this.element?.addEventListener(AVAILABILITY, this.hearAvailability);
    this.element?.addEventListener(TARGET, this.hearTarget);
    this.change(this.element ? AirPlayStates.DISABLED : AirPlayStates.NOT_SUPPORTED);
  }

  private readonly hearAvailability = (event: Event & { availability?: string }) => {
    if (this.state === AirPlayStates.CONNECTED) return;
    const isAvailable = event.availability === 'available';
    this.change(isAvailable ? AirPlayStates.NOT_CONNECTED : AirPlayStates.DISABLED);
  };

  private readonly hearTarget = () => {
    const isConnected = this.element?.webkitCurrentPlaybackTargetIsWireless;
    this.change(isConnected ? AirPlayStates.CONNECTED : AirPlayStates.NOT_CONNECTED);
  };

  private change(state: AirPlayState) {
    if (state === this.state) return;
    this.state = state;
    this.emit(AirPlayEvents.AIR_PLAY_STATE_CHANGED);
  }
}

export const isAirPlayPlugin = (plugin: object) => plugin instanceof AirPlayPlugin;

export const addAirPlay = () =>
  addConfig({ plugins: [plugin({ name: 'airPlay', Plugin: AirPlayPlugin })] });
