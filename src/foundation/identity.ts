import { api, configuration, information, television } from '../../config/build';
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import type { EnvironmentName } from '../../config/environment';
import type { PlatformName } from '../../config/televisions';
import { absolute, pageBase } from '../platform/address';
import { isPlatformTvos, isWebBased } from '../platform/detection';
import { device } from '../platform/device';

export { AmazonFireModels } from '../platform/device';

export const {
  PLATFORM,
  REMOTE_INPUTS_MAP: inputs,
  PROXY_API: proxyAPIRequests,
  SPLASH_ANIMATION_DURATION,
  TAVIK_AGE,
} = configuration;

export const PlatformId = {
  NONE: 'none',
  FIRE_TV: 'firetv',
  PANASONIC: 'panasonic',
  PLAYSTATION_4: 'ps4',
  PLAYSTATION_5: 'ps5',
  TIZEN: 'tizen',
  VIDAA: 'hisense',
  VIZIO: 'vizio',
  WEBOS: 'webos',
  XBOX: 'xbox',
} as const satisfies Record<string, PlatformName>;

export const AppVisibilityState = { hidden: 0, visible: 1 } as const;

// Values. The `isTizen` of `platform/detection` is a function with the same answer, as are its
// `isFiretv` and `isWebos`.
export const isFireTV = PLATFORM === PlatformId.FIRE_TV;
export const isPanasonic = PLATFORM === PlatformId.PANASONIC;
export const isPlaystation4 = PLATFORM === PlatformId.PLAYSTATION_4;
export const isPlaystation5 = PLATFORM === PlatformId.PLAYSTATION_5;
export const isTizen = PLATFORM === PlatformId.TIZEN;
export const isVidaa = PLATFORM === PlatformId.VIDAA;
export const isVizio = PLATFORM === PlatformId.VIZIO;
export const isWeb = PLATFORM === PlatformId.NONE;
export const isWebOs = PLATFORM === PlatformId.WEBOS;
export const isXbox = PLATFORM === PlatformId.XBOX;

/** The engine of a webOS set tells its generation. */
const hasEngine = (version: string) => isWebOs && device.userAgent.includes(`Chrome/${version}`);
export const isWebOs3 = hasEngine('38');
export const isWebOs4 = hasEngine('53');
export const isWebOs5 = hasEngine('68');
export const isOldWebOs = isWebOs3 || isWebOs4;
export const isLowPoweredDevice = isPanasonic || isOldWebOs;

export function getBuildPrefix(): '' | 'QA-' | 'UAT-' {
  const { qa, uat, isAppSwitcher, prNumber } = information;
  const isInternalMobileApp =
    isPlatformTvos &&
    information.internalBundleId !== '' &&
    device.bundleId === information.internalBundleId;
  if (qa === 'true' || (isWebBased && (isAppSwitcher || prNumber)) || isInternalMobileApp) {
    return 'QA-';
  }
  return uat ? 'UAT-' : '';
}

export const shortBuildNumber = information.COMMIT_HASH.slice(0, 7);
export const appVersionInternal = information.VELMORA_APP_VERSION;
export const appVersionInternalPrefixed = `${getBuildPrefix()}${appVersionInternal} (${shortBuildNumber})`;

function publicVersion(): string {
  if (isPlatformTvos) return device.storeVersion;
  if (isWebOs || isTizen) return information.platformVersion;
  return appVersionInternal;
}
/** The version that the viewer knows from the set's store. */
export const appVersionPublic = publicVersion();
export const appVersionPublicWithBuild = `${appVersionPublic} (${shortBuildNumber})`;

export const Environment = {
  DEV: 'development',
  PROD: 'production',
  QA: 'qa',
  STG: 'staging',
} as const satisfies Record<string, EnvironmentName>;

export const CONFIG = { ...api, apiVersion: 'v2', apiVersion3: 'v3' } as const;

export const environmentDefault: EnvironmentName = builtInRealmSettings.env || Environment.PROD;

export function resolveBaseUrl(version: string = CONFIG.apiVersion): string {
  const page = proxyAPIRequests ? pageBase() : undefined;
  const root = page ? `${page}/api` : absolute(CONFIG.url[environmentDefault]);
  return `${root}/${version}`;
}

export function getApiKey(environment: EnvironmentName = environmentDefault): string {
  // There are no keys of their own for QA; it works with those of staging.
  return CONFIG.apiKey[environment === 'qa' ? 'staging' : environment][television.keyName] ?? '';
}
