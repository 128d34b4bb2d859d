export const ConsentCookie = {
  EU_CONSENT_V2: 'euconsent-v2',
  EU_PUB_CONSENT_V2: 'eupubconsent-v2',
  US_PRIVACY: 'usprivacy',
} as const;

export const DeviceType = {
  MOBILE_TABLET_GENERAL: '1',
  PERSONAL_COMPUTER: '2',
  CONNECTED_TV: '3',
  PHONE: '4',
  TABLET: '5',
  CONNECTED_DEVICE: '6',
  SET_TOP_BOX: '7',
  OOH_DEVICE: '8',
} as const;
export type DeviceType = (typeof DeviceType)[keyof typeof DeviceType];

export const AD_CONFIGURATION_DEVICE_TYPES = {
  MobileTabletGeneral: 1,
  PersonalComputer: 2,
  ConnectedTV: 3,
  Phone: 4,
  Tablet: 5,
} as const;

export const AD_CONFIGURATION_OPERATING_SYSTEMS = {
  OtherNotListed: 0,
  '3DSSystemSoftware': 1,
  Android: 2,
  AppleTVSoftware: 3,
  Asha: 4,
  Bada: 5,
  BlackBerry: 6,
  BREW: 7,
  ChromeOS: 8,
  Darwin: 9,
  FireOS: 10,
  FirefoxOS: 11,
  HelenOS: 12,
  iOS: 13,
  Linux: 14,
  MacOS: 15,
  MeeGo: 16,
  MorphOS: 17,
  NetBSD: 18,
  NucleusPLUS: 19,
  PSVitaSystemSoftware: 20,
  PS3SystemSoftware: 21,
  PS4Software: 22,
  PSPSystemSoftware: 23,
  Symbian: 24,
  Tizen: 25,
  WatchOS: 26,
  WebOS: 27,
  Windows: 28,
} as const;

/** How texts are normalised before they are sent to advertising services. */
export const DEFAULT_NORMALIZE_OPTIONS = {
  removeAccents: true,
  removeWhitespace: true,
  toLowerCase: true,
} as const;

export const IU_NORMALIZE_OPTIONS = {
  ...DEFAULT_NORMALIZE_OPTIONS,
  removeNonEnglishCharacters: true,
} as const;
