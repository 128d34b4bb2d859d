/*
 * Tracks whether the current video element can play, or is playing, on another screen. The
 * player's element events attach and detach the plugin, and the browser's two WebKit events then
 * drive the state. Both paths end in `setState`, which emits an event only for a real change.
 * Listeners get no payload and read the new state through `getAirPlayState`.
 */
import { EventEmitter } from '../../../../foundation/EventEmitter';
import { stringEnum, type ValueOf } from '../../../../foundation/stringEnum';
import { addConfig, plugin } from '../config';
import { EventTypes } from '../events';
import type { Player } from '../Player';

export const AirPlayStates = stringEnum(
  'NOT_SUPPORTED',
  /** The browser supports AirPlay, but no other screen is available. */
  'DISABLED',
  'NOT_CONNECTED',
  'CONNECTED',
);
type AirPlayState = ValueOf<typeof AirPlayStates>;

export const AirPlayEvents = stringEnum('AIR_PLAY_STATE_CHANGED');

/** Video element of a browser that supports AirPlay. */
interface AirPlayElement extends HTMLElement {
  webkitCurrentPlaybackTargetIsWireless: boolean;
  webkitShowPlaybackTargetPicker: () => void;
}

/**
 * The check looks for the picker method on the element itself, so an undefined element and a
 * browser without that method both count as unsupported.
 */
const canAirPlay = (element?: HTMLElement): element is AirPlayElement =>
  element !== undefined && 'webkitShowPlaybackTargetPicker' in element;

const AVAILABILITY_EVENT = 'webkitplaybacktargetavailabilitychanged';
const TARGET_EVENT = 'webkitcurrentplaybacktargetiswirelesschanged';

/** Lets the viewer play the video on another screen with AirPlay, if the browser supports that. */
export class AirPlayPlugin extends EventEmitter<{ AIR_PLAY_STATE_CHANGED: undefined }> {
  private element?: AirPlayElement;
  private state: AirPlayState = AirPlayStates.NOT_SUPPORTED;

  constructor(player: Player) {
    super();
    player.on(EventTypes.HANDLER_ELEMENT_CREATED, ({ handler }) =>
      this.setElement(handler.getElement()),
    );
    // Calling `setElement` without an element removes the listeners and returns the state to
    // NOT_SUPPORTED.
    player.on(EventTypes.HANDLER_ELEMENT_DESTROYING, () => this.setElement());
  }

  getAirPlayState = () => this.state;
  showPlaybackTargetPicker = () => this.element?.webkitShowPlaybackTargetPicker();

  private setElement(element?: HTMLElement) {
    // The old element must lose its listeners before the field is replaced, because afterwards
    // there is no reference left to remove them from.
    this.element?.removeEventListener(AVAILABILITY_EVENT, this.handleAvailabilityChange);
    this.element?.removeEventListener(TARGET_EVENT, this.handleTargetChange);
    this.element = canAirPlay(element) ? element : undefined;
    // Listen for available screens: the browser only searches for them while there is a listener.
    this.element?.addEventListener(AVAILABILITY_EVENT, this.handleAvailabilityChange);
    this.element?.addEventListener(TARGET_EVENT, this.handleTargetChange);
    // A supported element starts as DISABLED, until an availability event reports a screen.
    this.setState(this.element ? AirPlayStates.DISABLED : AirPlayStates.NOT_SUPPORTED);
  }

  /**
   * As an arrow function in a field, the handler keeps one identity per plugin, which
   * `removeEventListener` needs in order to find it.
   */
  private readonly handleAvailabilityChange = (event: Event & { availability?: string }) => {
    // A change in the available screens must not overwrite CONNECTED. Only the target event or a
    // change of element ends that state.
    if (this.state === AirPlayStates.CONNECTED) return;
    const isAvailable = event.availability === 'available';
    this.setState(isAvailable ? AirPlayStates.NOT_CONNECTED : AirPlayStates.DISABLED);
  };

  private readonly handleTargetChange = () => {
    const isConnected = this.element?.webkitCurrentPlaybackTargetIsWireless;
    this.setState(isConnected ? AirPlayStates.CONNECTED : AirPlayStates.NOT_CONNECTED);
  };

  private setState(state: AirPlayState) {
    if (state === this.state) return;
    // Assigned before the event is emitted, so that a listener which calls `getAirPlayState` gets
    // the new value.
    this.state = state;
    this.emit(AirPlayEvents.AIR_PLAY_STATE_CHANGED);
  }
}

export const isAirPlayPlugin = (plugin: object) => plugin instanceof AirPlayPlugin;

export const addAirPlay = () =>
  addConfig({ plugins: [plugin({ name: 'airPlay', Plugin: AirPlayPlugin })] });
