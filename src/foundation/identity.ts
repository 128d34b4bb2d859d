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

// Use these constants without parentheses, unlike the functions with similar names in
// `platform/detection`, such as `isTizen()`.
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

/**
 * Whether this is a webOS device with this version of Chromium. The version identifies the release of
 * webOS.
 */
const isWebOsWithChromium = (version: string) =>
  isWebOs && device.userAgent.includes(`Chrome/${version}`);
export const isWebOs3 = isWebOsWithChromium('38');
export const isWebOs4 = isWebOsWithChromium('53');
export const isWebOs5 = isWebOsWithChromium('68');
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
/** The version number that viewers see in the device's billing store. */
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
  // Use the API keys of staging for QA, which has none of its own.
  return CONFIG.apiKey[environment === 'qa' ? 'staging' : environment][television.keyName] ?? '';
}
