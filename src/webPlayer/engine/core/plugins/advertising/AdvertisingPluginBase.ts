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

interface Standing {
  cuePoints: CuePoint[];
  isPlayingBreak: boolean;
  isPlayingClickableBreak: boolean;
  /** The page of the advertiser, where it is known. */
  clickThroughUrl?: string;
  isAdSkippable: boolean;
  isFullscreenAllowed: boolean;
  isPictureInPictureAllowed: boolean;
}

const atRest: Standing = {
  cuePoints: [],
  isPlayingBreak: false,
  isPlayingClickableBreak: false,
  clickThroughUrl: undefined,
  isAdSkippable: false,
  isFullscreenAllowed: true,
  isPictureInPictureAllowed: true,
};

/** What the plugins for advertisements tell. None of them tells everything. */
export interface AdvertisingEvents {
  CUE_POINTS_CHANGED: Pick<Standing, 'cuePoints'>;
  IS_PLAYING_BREAK_CHANGED: Pick<Standing, 'isPlayingBreak'>;
  IS_PLAYING_CLICKABLE_BREAK_CHANGED: Pick<Standing, 'isPlayingClickableBreak' | 'clickThroughUrl'>;
  IS_SKIPPABLE_STATE_CHANGED: Pick<Standing, 'isAdSkippable'>;
  IS_FULLSCREEN_ALLOWED_CHANGED: Pick<Standing, 'isFullscreenAllowed'>;
  IS_PICTURE_IN_PICTURE_ALLOWED_CHANGED: Pick<Standing, 'isPictureInPictureAllowed'>;
  /** The service has a stream with advertisements in it. */
  LOADED: { originalEvent: object };
}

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
    standing: Standing,
  ) => AdvertisingEvents[Type];
};

/** Knows the breaks of a video, and tells whenever something about them changes. */
export class AdvertisingPluginBase extends EventEmitter<AdvertisingEvents> {
  protected standing = atRest;
  protected breakStatus?: BreakStatus;

  constructor(protected readonly player: Player) {
    super();
    const { interceptors } = player.getServices();
    const breaks = () => cuePointsToBreaks(this.getCuePoints());
    interceptors.add(InterceptorTypes.CONTENT_TIME_TO_STREAM_TIME, (time) =>
      getStreamTimeFromContentTime(time, breaks()),
    );
    interceptors.add(InterceptorTypes.STREAM_TIME_TO_CONTENT_TIME, (time) =>
      getContentTimeFromStreamTime(time, breaks()),
    );
    player.on(EventTypes.HANDLER_DESTROYING, () => this.rest());
    player.on(EventTypes.DESTROYING, () => {
      this.rest();
      this.removeAllListeners();
    });
  }

  getCuePoints(): CuePoint[] {
    return this.standing.cuePoints;
  }
  getIsPlayingBreak = () => this.standing.isPlayingBreak;
  getIsPlayingClickableBreak = () => this.standing.isPlayingClickableBreak;
  /** Nothing while no break plays. */
  getBreakStatus(): BreakStatus | undefined {
    return this.breakStatus;
  }

  /** Its video ends. */
  protected rest() {
    this.breakStatus = undefined;
    this.change(atRest);
  }

  protected change(part: Partial<Standing>) {
    const before = this.standing;
    this.standing = { ...before, ...part };
    const tell = this.emit as (type: string, payload: object) => void;
    for (const [type, payloadOf] of Object.entries(payloads)) {
      const payload = payloadOf(this.standing);
      if (!isEqual(payload, payloadOf(before))) tell.call(this, type, payload);
    }
  }
}
