import { stringEnum } from '../../../foundation/stringEnum';
import { ERROR_CODES } from '../../../lib/store/overlay/errors';
import { ContentTypes } from '../source/PlayerSource';

// Constants of the previous web player, which is kept on purpose (see `knip.ts`). The current player
// doesn't use them.

export const API_VERSION = 'v2';
export const VIDEO_MIME_TYPE = ContentTypes.HLS;

// Ids of the player's HTML elements.
export const TIZEN_VIDEO_ID = 'av-player';
export const TEXT_TRACK_ID = 'CC_HTML_TEXT_TRACK';

// Seconds by which one key press seeks: 10 in a video on demand, 30 in a live stream that can be
// rewound.
export const VIDEO_JUMP_SECONDS = 10;
export const VIDEO_DVR_JUMP_INTERVAL = 30;

// Time between two seek steps while a key is held, in milliseconds. The longer the key is held, the
// shorter the time.
export const VIDEO_JUMP_FIRST_SPEED = 2000;
export const VIDEO_JUMP_SECOND_SPEED = 1000;
export const VIDEO_JUMP_THIRD_SPEED = 500;
// Delays, intervals and durations in the previous web player, in milliseconds.
export const VIDEO_CONTROLS_FADE_TIMEOUT = 5000;
export const VIDEO_WRAPPER_ACTION_ASYNC = 200;
export const SET_TIME_DEBOUNCED_DELAY = 1000;
export const SPEAK_NAVIGATE_TO_THROTTLE_DELAY = 2000;
export const TTS_FF_REWIND_INTERVAL = 5000;
export const FIGHTERS_INFO_ANIMATION_DURATION = 500;

/** Width of the tenant's logo over live videos in the previous web player, in the unit of `em()`. */
export const WATERMARK_LOGO_WIDTH = 8.5;
export const WATERMARK_LOGO_MAX_WIDTH = '15%';
export const LogoPositions = stringEnum('TOP_LEFT', 'TOP_RIGHT', 'BOTTOM_LEFT', 'BOTTOM_RIGHT');

export const StreamTypes = stringEnum('HLS', 'DASH');
export type StreamTypes = keyof typeof StreamTypes;

/** Types of the parts that the viewer can skip. */
export const SKIP_MARKER_TYPES = { INTRO: 'SKIP_INTRO', CREDITS: 'SKIP_CREDITS' } as const;

/** Error codes for rejected heartbeats, by the status of the response. */
export const BEACON_ERRORS = {
  401: ERROR_CODES.VIDEO_FORBIDDEN,
  403: ERROR_CODES.VIDEO_FORBIDDEN,
  409: ERROR_CODES.CONFLICT,
  default: ERROR_CODES.VIDEO_ERROR,
} as const;

export const ACTION_TYPES = {
  VIDEO_ENDED: 'player/VIDEO_ENDED',
  RESET: 'player/RESET',
  START: 'player/START',
  PLAY: 'player/PLAY',
  PAUSE: 'player/PAUSE',
  STOP: 'player/STOP',
  READY: 'player/READY',
  FULLSCREEN_OFF: 'player/FULLSCREEN_OFF',
  FULLSCREEN_ON: 'player/FULLSCREEN_ON',
  POSITION_UPDATE: 'player/POSITION_UPDATE',
  DURATION_UPDATE: 'player/DURATION_UPDATE',
  HOVER_ON: 'player/HOVER_ON',
  HOVER_OFF: 'player/HOVER_OFF',
  VOLUME_UPDATE: 'player/VOLUME_UPDATE',
  TOGGLE_MUTE: 'player/TOGGLE_MUTE',
  SET_MUTE: 'player/SET_MUTE',
  TOGGLE_SIDEBAR: 'player/TOGGLE_SIDEBAR',
  START_FAILED: 'player/START_FAILED',
  WAITING_TO_START: 'player/WAITING_TO_START',
} as const;
