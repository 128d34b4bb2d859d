/*
 * Describes the part of AVPlay that the handler works with: constants for the strings exchanged
 * with it, and types for its methods and callbacks. A video is opened, given its listener and
 * properties, and then prepared, before it can be played or sought; stopping and closing end the
 * cycle. Preparing and seeking report their result through `Done` and `Fail`, whereas other
 * methods return directly and may throw if they don't fit the current state.
 */
import { stringEnum, type ValueOf } from '../../../foundation/stringEnum';

export const AVPlayBufferOption = stringEnum('PLAYER_BUFFER_FOR_PLAY', 'PLAYER_BUFFER_FOR_RESUME');
export const AVPlayBufferSizeUnit = stringEnum(
  'PLAYER_BUFFER_SIZE_IN_BYTE',
  'PLAYER_BUFFER_SIZE_IN_SECOND',
);
export const AVPlayDisplayMode = stringEnum(
  'PLAYER_DISPLAY_MODE_LETTER_BOX',
  'PLAYER_DISPLAY_MODE_FULL_SCREEN',
  'PLAYER_DISPLAY_MODE_AUTO_ASPECT_RATIO',
);
export const AVPlayDrmType = stringEnum('PLAYREADY', 'VERIMATRIX', 'WIDEVINE_CDM');
/**
 * The values, not the keys, are passed to `setDrm`, and their spelling differs between operations.
 */
export const AVPlayDrmOperation = {
  SET_PROPERTIES: 'SetProperties',
  INSTALL_LICENSE: 'InstallLicense',
  PROCESS_INITIATOR: 'ProcessInitiator',
  GET_UID: 'GetUID',
  INITIALIZE: 'Initialize',
  FINALIZE: 'Finalize',
  WIDEVINE_LICENSE_DATA: 'widevine_license_data',
  WIDEVINE_APP_SESSION: 'widevine_app_session',
  WIDEVINE_DATA_TYPE: 'widevine_data_type',
} as const;
export const AVPlayError = stringEnum(
  'PLAYER_ERROR_NONE',
  'PLAYER_ERROR_INVALID_PARAMETER',
  'PLAYER_ERROR_NO_SUCH_FILE',
  'PLAYER_ERROR_INVALID_OPERATION',
  'PLAYER_ERROR_SEEK_FAILED',
  'PLAYER_ERROR_INVALID_STATE',
  'PLAYER_ERROR_NOT_SUPPORTED_FILE',
  'PLAYER_ERROR_INVALID_URI',
  'PLAYER_ERROR_CONNECTION_FAILED',
  // The spelling mistake is part of the name in AVPlay.
  'PLAYER_ERROR_GENEREIC',
);
export const AVPlayEvent = stringEnum(
  'PLAYER_MSG_NONE',
  'PLAYER_MSG_RESOLUTION_CHANGED',
  'PLAYER_MSG_BITRATE_CHANGE',
  'PLAYER_MSG_FRAGMENT_INFO',
  'PLAYER_SPARSE_TRACK_DETECT',
  'PLAYER_STREAMING_EVENT',
  'PLAYER_MSG_HTTP_ERROR_CODE',
  'PLAYER_MSG_DRM_CHALLENGE_DATA',
);
/**
 * `TizenVideo` treats `READY`, `PLAYING` and `PAUSED` as prepared. In `IDLE`, a video is open but
 * not prepared yet.
 */
export const AVPlayPlayerState = stringEnum('NONE', 'IDLE', 'READY', 'PLAYING', 'PAUSED');
export const AVPlayStreamType = stringEnum('VIDEO', 'AUDIO', 'TEXT');
/**
 * Shares its name with the constant, so one import serves as both type and value.
 */
export type AVPlayStreamType = ValueOf<typeof AVPlayStreamType>;
export const AVPlayStreamingPropertyType = stringEnum(
  'COOKIE',
  'USER_AGENT',
  'PREBUFFER_MODE',
  'ADAPTIVE_INFO',
  'SET_MODE_4K',
  'PROPERTY_HD_AUDIO',
  'LISTEN_SPARSE_TRACK',
  'IS_LIVE',
  'AVAILABLE_BITRATE',
  'GET_LIVE_DURATION',
  'CURRENT_BANDWIDTH',
  'SET_VR360_MODE',
  'WIDEVINE',
);

export interface AVPlayTrack {
  type: AVPlayStreamType;
  /**
   * Number by which `setSelectTrack` identifies the track. The player uses it as the id of levels
   * and audio tracks.
   */
  index: number;
  /** A JSON object whose fields depend on the type of the track. */
  extra_info: string;
}

/**
 * AVPlay receives these callbacks as one object. `TizenHandler` supplies those for events, errors
 * and subtitles, and `TizenVideo` adds the others at each opening.
 */
export interface AVPlayListener {
  onbufferingstart: () => unknown;
  onbufferingcomplete: () => unknown;
  oncurrentplaytime: (milliseconds: number) => void;
  onstreamcompleted: () => void;
  onevent: (type: string, data: string) => void;
  onerror: (type: string) => void;
  /**
   * The time is a string here, unlike in `oncurrentplaytime`, so it has to be converted.
   */
  onsubtitlechange: (milliseconds: string, text: string) => void;
}

export type Done = () => void;
/**
 * The error may be missing, so its fields need optional access.
 */
export type Fail = (error?: { name: string; message?: string }) => void;

/**
 * The methods of AVPlay, the media player of Tizen televisions, that the client uses. Times are in
 * milliseconds.
 */
export interface AVPlay {
  open: (url: string) => void;
  close: () => void;
  prepareAsync: (done: Done, fail: Fail) => void;
  play: () => void;
  pause: () => void;
  stop: () => void;
  suspend: () => void;
  restore: () => void;
  seekTo: (milliseconds: number, done: Done, fail: Fail) => void;
  getState: () => ValueOf<typeof AVPlayPlayerState>;
  getCurrentTime: () => number;
  getDuration: () => number;
  getCurrentStreamInfo: () => AVPlayTrack[];
  getTotalTrackInfo: () => AVPlayTrack[];
  setSelectTrack: (type: AVPlayStreamType, index: number) => void;
  setSilentSubtitle: (isSilent: boolean) => void;
  setSpeed: (rate: number) => void;
  setListener: (listener: AVPlayListener) => void;
  setDisplayMethod: (mode: ValueOf<typeof AVPlayDisplayMode>) => void;
  /**
   * Expects coordinates of a screen 1920 wide. On a page 1280 wide, a length of 640 becomes 960.
   */
  setDisplayRect: (left: number, top: number, width: number, height: number) => void;
  setDrm: (
    type: ValueOf<typeof AVPlayDrmType>,
    operation: ValueOf<typeof AVPlayDrmOperation>,
    values: string,
  ) => void;
  /**
   * Returns text that the caller has to parse: a `GET_LIVE_DURATION` of `5000|65000` is read as a
   * range from 5 to 65 seconds.
   */
  getStreamingProperty: (type: ValueOf<typeof AVPlayStreamingPropertyType>) => string;
  setStreamingProperty: (type: ValueOf<typeof AVPlayStreamingPropertyType>, value: string) => void;
}

declare global {
  interface Window {
    /**
     * Both levels are optional, because browsers other than those of Tizen don't provide them.
     */
    webapis?: { avplay?: AVPlay };
  }
}
