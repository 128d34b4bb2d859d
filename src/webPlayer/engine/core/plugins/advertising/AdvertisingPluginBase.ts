/*
 * Holds the advertising state that subclasses change through `updateState`, which compares the old
 * and new state and emits one event for each payload that differs. The cue points also feed two
 * interceptors, which convert between content time and stream time. When a handler or the player
 * is destroyed, the state returns to its initial values through the same path, so listeners hear
 * about that too.
 */
import { EventEmitter } from '../../../../../foundation/EventEmitter';
import { isEqual } from '../../../../../foundation/values';
import { InterceptorTypes } from '../../constants';
import { EventTypes } from '../../events';
import type { Player } from '../../Player';
import {
  type BreakStatus,
  type CuePoint,
  cuePointsToBreaks,
  getContentTimeFromStreamTime,
  getStreamTimeFromContentTime,
} from './breaks';

interface AdvertisingState {
  cuePoints: CuePoint[];
  isPlayingBreak: boolean;
  isPlayingClickableBreak: boolean;
  /** URL of the advertiser's page, if it is known. */
  clickThroughUrl?: string;
  isAdSkippable: boolean;
  isFullscreenAllowed: boolean;
  isPictureInPictureAllowed: boolean;
}

const initialState: AdvertisingState = {
  cuePoints: [],
  isPlayingBreak: false,
  isPlayingClickableBreak: false,
  clickThroughUrl: undefined,
  isAdSkippable: false,
  isFullscreenAllowed: true,
  isPictureInPictureAllowed: true,
};

/** Events of the advertising plugins. Each plugin emits only some of them. */
export interface AdvertisingEvents {
  CUE_POINTS_CHANGED: Pick<AdvertisingState, 'cuePoints'>;
  IS_PLAYING_BREAK_CHANGED: Pick<AdvertisingState, 'isPlayingBreak'>;
  /**
   * The URL is part of the payload, so a change of URL alone also emits this event.
   */
  IS_PLAYING_CLICKABLE_BREAK_CHANGED: Pick<
    AdvertisingState,
    'isPlayingClickableBreak' | 'clickThroughUrl'
  >;
  IS_SKIPPABLE_STATE_CHANGED: Pick<AdvertisingState, 'isAdSkippable'>;
  IS_FULLSCREEN_ALLOWED_CHANGED: Pick<AdvertisingState, 'isFullscreenAllowed'>;
  IS_PICTURE_IN_PICTURE_ALLOWED_CHANGED: Pick<AdvertisingState, 'isPictureInPictureAllowed'>;
  /** Emitted when the advertising service has created a stream that contains advertisements. */
  LOADED: { originalEvent: object };
}

/**
 * Maps each event to the part of the state that it reports. `LOADED` is excluded because it
 * doesn't describe a change of state, so `updateState` never emits it.
 */
const payloads = {
  CUE_POINTS_CHANGED: ({ cuePoints }) => ({ cuePoints }),
  IS_PLAYING_BREAK_CHANGED: ({ isPlayingBreak }) => ({ isPlayingBreak }),
  IS_PLAYING_CLICKABLE_BREAK_CHANGED: ({ isPlayingClickableBreak, clickThroughUrl }) => ({
    isPlayingClickableBreak,
    clickThroughUrl,
  }),
  IS_SKIPPABLE_STATE_CHANGED: ({ isAdSkippable }) => ({ isAdSkippable }),
  IS_FULLSCREEN_ALLOWED_CHANGED: ({ isFullscreenAllowed }) => ({ isFullscreenAllowed }),
  IS_PICTURE_IN_PICTURE_ALLOWED_CHANGED: ({ isPictureInPictureAllowed }) => ({
    isPictureInPictureAllowed,
  }),
} satisfies {
  [Type in Exclude<keyof AdvertisingEvents, 'LOADED'>]: (
    state: AdvertisingState,
  ) => AdvertisingEvents[Type];
};

/**
 * Base class of the advertising plugins. Keeps the state of the current video's advertisement breaks,
 * and emits an event for each change.
 */
export class AdvertisingPluginBase extends EventEmitter<AdvertisingEvents> {
  /**
   * Instances can start with the same object, because `updateState` replaces the state instead of
   * modifying it.
   */
  protected state = initialState;
  protected breakStatus?: BreakStatus;

  constructor(protected readonly player: Player) {
    super();
    const { interceptors } = player.getServices();
    // Evaluated for each conversion, so that the interceptors follow the latest cue points. Going
    // through `getCuePoints` means that an override in a subclass applies here as well.
    const breaks = () => cuePointsToBreaks(this.getCuePoints());
    interceptors.add(InterceptorTypes.CONTENT_TIME_TO_STREAM_TIME, (time) =>
      getStreamTimeFromContentTime(time, breaks()),
    );
    interceptors.add(InterceptorTypes.STREAM_TIME_TO_CONTENT_TIME, (time) =>
      getContentTimeFromStreamTime(time, breaks()),
    );
    player.on(EventTypes.HANDLER_DESTROYING, () => this.reset());
    player.on(EventTypes.DESTROYING, () => {
      // The reset comes first, so that listeners still receive the final changes before they are
      // removed.
      this.reset();
      this.removeAllListeners();
    });
  }

  getCuePoints(): CuePoint[] {
    return this.state.cuePoints;
  }
  getIsPlayingBreak = () => this.state.isPlayingBreak;
  getIsPlayingClickableBreak = () => this.state.isPlayingClickableBreak;
  /** Returns the progress of the current advertisement break. Undefined between breaks. */
  getBreakStatus(): BreakStatus | undefined {
    return this.breakStatus;
  }

  /** Called when the current video is removed. */
  protected reset() {
    // The break status isn't part of `state`, so clearing it emits nothing. It is cleared before
    // the update so that listeners to the resulting events already find it undefined.
    this.breakStatus = undefined;
    this.updateState(initialState);
  }

  protected updateState(part: Partial<AdvertisingState>) {
    const before = this.state;
    // The whole part is merged before the first event, so a listener never sees half of an update.
    // For example, `{ isPlayingBreak: true, isAdSkippable: true }` on the initial state emits two
    // events, and both flags are already set at the first.
    this.state = { ...before, ...part };
    // `Object.entries` loses the link between an event type and its payload, hence the looser
    // signature. The method is detached from the instance here, so it needs `call` with `this`
    // below.
    const emit = this.emit as (type: string, payload: object) => void;
    for (const [type, selectPayload] of Object.entries(payloads)) {
      const payload = selectPayload(this.state);
      // Payloads are new objects on each call, so comparing them by identity would report a change
      // every time.
      if (!isEqual(payload, selectPayload(before))) emit.call(this, type, payload);
    }
  }
}
