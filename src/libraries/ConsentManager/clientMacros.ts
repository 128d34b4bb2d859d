import { television } from '../../../config/build';
import { appVersionInternalPrefixed } from '../../foundation/identity';
import { device } from '../../platform/device';
import { engine } from '../../platform/engine';
import { Platform } from '../../platform/Platform';
import { ConsentManager } from './ConsentManager';
import { AD_CONFIGURATION_OPERATING_SYSTEMS, ConsentCookie, DeviceType } from './vocabulary';

type Headers = Record<string, string>;

const systemCodes: Record<string, number> = AD_CONFIGURATION_OPERATING_SYSTEMS;

const deviceType = television.isConsole ? DeviceType.CONNECTED_DEVICE : DeviceType.CONNECTED_TV;

/**
 * Returns the code that advertising requests use for the browser's operating system, or undefined if
 * there is none.
 */
export function getOperatingSystem(): string | undefined {
  const name = engine.operatingSystem;
  const systemName = name.includes('Windows') ? 'Windows' : name.replace(/\s/g, '');
  return Object.hasOwn(systemCodes, systemName) ? String(systemCodes[systemName]) : undefined;
}

const readCookie = (name: string) =>
  new RegExp(`(?:^|\\s)${name}=([^;]*)`).exec(engine.cookies)?.[1] ?? '';

/**
 * Converts the values of the headers to ASCII: removes accents, and replaces other characters with "?".
 * Otherwise a header such as the name of the device could make the request fail.
 */
const toAscii = (headers: Headers): Headers =>
  Object.fromEntries(
    Object.entries(headers).map(([name, value]) => [
      name,
      value
        .normalize('NFKD')
        .replace(/\p{Mark}/gu, '')
        .replace(/[^ -~]/g, '?'),
    ]),
  );

export const getAdsMacroHttpHeaders = (
  appName: string,
  appVersion: string,
  type: DeviceType,
): Headers =>
  toAscii({
    'CM-APP-NAME': appName,
    'CM-APP-VERSION': appVersion,
    'CM-DVC-DNT': ['1', 'yes'].includes(engine.doNotTrack) ? '1' : '0',
    'CM-DVC-H': String(engine.screen.height),
    'CM-DVC-W': String(engine.screen.width),
    'CM-DVC-LANG': engine.language,
    'CM-DVC-OS': getOperatingSystem() ?? '',
    'CM-DVC-TYPE': type,
    'CM-WEB-MBL': engine.isMobile ? '1' : '0',
    'CM-WEB-PAGE': engine.pagePath,
    'CM-CST-TCF':
      readCookie(ConsentCookie.EU_PUB_CONSENT_V2) || readCookie(ConsentCookie.EU_CONSENT_V2),
    'CM-CST-USP': readCookie(ConsentCookie.US_PRIVACY),
  });

const nativeHeaders = async (): Promise<Headers> => ({
  'CM-APP-NAME': device.applicationName,
  'CM-APP-VERSION': appVersionInternalPrefixed,
  'CM-DVC-DNT': (await ConsentManager.isTrackingEnabled()) ? '0' : '1',
  'CM-DVC-H': String(engine.screen.height),
  'CM-DVC-W': String(engine.screen.width),
  'CM-DVC-LANG': Platform.lang,
  'CM-DVC-OS': String(AD_CONFIGURATION_OPERATING_SYSTEMS[television.advertisedSystem]),
  'CM-DVC-OSV': device.systemVersion,
  'CM-DVC-TYPE': deviceType,
  'CM-APP-BUNDLE': device.bundleId,
  'CM-DVC-MAKE': device.manufacturer,
  'CM-DVC-MODEL': Platform.deviceModel,
  'CM-APP-STOREID': device.installer,
});

/**
 * Returns request headers for advertising, which describe the client, the device and the viewer's
 * consent.
 */
export async function getClientMacroHttpHeaders(isWeb: boolean): Promise<Headers> {
  const { tcString, USPrivacy } = await ConsentManager.getOneTrustConsentStrings();
  const headers = isWeb
    ? getAdsMacroHttpHeaders('WebTV', appVersionInternalPrefixed, deviceType)
    : await nativeHeaders();
  return toAscii({ ...headers, 'CM-CST-TCF': tcString, 'CM-CST-USP': USPrivacy });
}
