/** Properties of one platform that the client is built for. */
export interface Television {
  /** The client's name in playback reports. */
  playerName: string;
  /** The suffix of the platform's settings, as in `API_KEY_PRODUCTION_VIDAA`. */
  keyName: string;
  /** The device family, as the service names it. */
  family: string;
  /**
   * The operating system, as React Native names it; "web" where the client runs in a device's browser.
   */
  operatingSystem: 'android' | 'ios' | 'web';
  /** The operating system, as advertising services name it. */
  advertisedSystem:
    | 'Android'
    | 'AppleTVSoftware'
    | 'FireOS'
    | 'OtherNotListed'
    | 'PS4Software'
    | 'Tizen'
    | 'WebOS'
    | 'Windows';
  isConsole: boolean;
  /** How the client closes itself. */
  exit: 'homeScreen' | 'closing' | 'goingBack' | 'tizen' | 'vizio' | 'nothing';
  /**
   * Key codes of the remote and the on-screen keyboard, for keys that the device's browser reports
   * without a name or under a wrong one.
   */
  remoteKeys: Record<string, number>;
  /** Whether views move and fade. Slower devices skip to the end of each animation. */
  animates: boolean;
  /** Whether images fade in by native animations, which run on the graphics processor. */
  fadesPictures: boolean;
  /** Whether cards play previews: the device must be fast enough and have a spare video decoder. */
  playsPreviews: boolean;
}

const application = { isConsole: false, remoteKeys: {} } as const;
const inBrowser = { operatingSystem: 'web', animates: false, fadesPictures: false } as const;
const mediaKeys = { PLAY: 415, PAUSE: 19, STOP: 413, REWIND: 412, FASTFORWARD: 417 } as const;
const BACKSPACE = 8;

/** All platforms that the client can be built for, by their `PLATFORM` names. */
export const televisions = {
  androidtv: {
    ...application,
    playerName: 'Android TV App',
    keyName: 'androidtv',
    family: 'ANDROID_TV',
    operatingSystem: 'android',
    advertisedSystem: 'Android',
    exit: 'homeScreen',
    animates: false,
    fadesPictures: true,
    playsPreviews: true,
  },
  firetv: {
    ...application,
    playerName: 'Fire TV App',
    keyName: 'firetv',
    family: 'FIRE_TV',
    operatingSystem: 'android',
    advertisedSystem: 'FireOS',
    exit: 'homeScreen',
    animates: false,
    fadesPictures: false,
    playsPreviews: false,
  },
  tvos: {
    ...application,
    playerName: 'Apple TV App',
    keyName: 'tvos',
    family: 'APPLE_TV',
    operatingSystem: 'ios',
    advertisedSystem: 'AppleTVSoftware',
    exit: 'nothing',
    animates: true,
    fadesPictures: true,
    playsPreviews: false,
  },
  none: {
    ...inBrowser,
    playerName: '',
    keyName: 'web',
    family: 'WEB',
    advertisedSystem: 'OtherNotListed',
    isConsole: false,
    exit: 'goingBack',
    remoteKeys: {},
    playsPreviews: true,
  },
  tizen: {
    ...inBrowser,
    playerName: 'Samsung TV App',
    keyName: 'tizen',
    family: 'SAMSUNG_TV',
    advertisedSystem: 'Tizen',
    isConsole: false,
    exit: 'tizen',
    remoteKeys: {
      ...mediaKeys,
      BACK: 10009,
      PLAYPAUSE: 10252,
      NEXT: 10233,
      PREVIOUS: 10232,
      DONE: 65376,
      CANCEL: 65385,
    },
    playsPreviews: true,
  },
  webos: {
    ...inBrowser,
    playerName: 'LG TV App',
    keyName: 'webos',
    family: 'LG_TV',
    advertisedSystem: 'WebOS',
    isConsole: false,
    exit: 'closing',
    remoteKeys: { ...mediaKeys, BACK: 461 },
    playsPreviews: true,
  },
  xbox: {
    ...inBrowser,
    playerName: 'Xbox App',
    keyName: 'xbox',
    family: 'XBOX',
    advertisedSystem: 'Windows',
    isConsole: true,
    exit: 'closing',
    remoteKeys: {},
    playsPreviews: true,
  },
  ps4: {
    ...inBrowser,
    playerName: 'PlayStation 4 App',
    keyName: 'ps4',
    family: 'WEB',
    advertisedSystem: 'PS4Software',
    isConsole: true,
    exit: 'nothing',
    remoteKeys: {},
    playsPreviews: false,
  },
  ps5: {
    ...inBrowser,
    playerName: 'PlayStation 5 App',
    keyName: 'ps5',
    family: 'WEB',
    advertisedSystem: 'OtherNotListed',
    isConsole: true,
    exit: 'nothing',
    remoteKeys: {},
    playsPreviews: false,
  },
  hisense: {
    ...inBrowser,
    playerName: 'Hisense TV App',
    keyName: 'vidaa',
    family: 'WEB',
    advertisedSystem: 'OtherNotListed',
    isConsole: false,
    exit: 'closing',
    remoteKeys: { BACK: BACKSPACE },
    playsPreviews: true,
  },
  vizio: {
    ...inBrowser,
    playerName: 'Vizio TV App',
    keyName: 'vizio',
    family: 'WEB',
    advertisedSystem: 'OtherNotListed',
    isConsole: false,
    exit: 'vizio',
    remoteKeys: { BACK: BACKSPACE },
    playsPreviews: true,
  },
  panasonic: {
    ...inBrowser,
    playerName: 'Panasonic TV App',
    keyName: 'panasonic',
    family: 'WEB',
    advertisedSystem: 'OtherNotListed',
    isConsole: false,
    exit: 'nothing',
    remoteKeys: {},
    playsPreviews: false,
  },
} as const satisfies Record<string, Television>;

export type PlatformName = keyof typeof televisions;

/** The client's name in playback reports, by platform. */
export const PLAYER_NAMES = Object.fromEntries(
  Object.entries(televisions).map(([platform, { playerName }]) => [platform, playerName]),
);
