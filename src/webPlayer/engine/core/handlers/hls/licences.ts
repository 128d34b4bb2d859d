/*
 * Translates the player's DRM options into the part of the hls.js configuration that concerns
 * licences. The same filtered entries feed both the static server addresses and the lookup used
 * later by the request callback, so the two agree on which key systems exist. Without options, DRM
 * is switched off.
 */
import type { HlsConfig } from 'hls.js';
import { KeySystems } from '../../constants';
import { getLicenceHeaders } from '../../tools';
import type { DrmOptions, KeySystemOptions } from '../../types';

type LicenceConfig = Pick<HlsConfig, 'emeEnabled' | 'drmSystems' | 'licenseXhrSetup'>;

/**
 * Returns the DRM settings of hls.js. The headers are read again for each licence request, because
 * tokens may have changed.
 */
export function createLicenceConfig({ playReady, widevine }: DrmOptions = {}): LicenceConfig {
  const offered = Object.entries({
    [KeySystems.PLAYREADY]: playReady,
    [KeySystems.WIDEVINE]: widevine,
  }).filter((entry): entry is [string, KeySystemOptions] => entry[1] !== undefined);
  const optionsByKeySystem = new Map(offered);
  return {
    emeEnabled: optionsByKeySystem.size > 0,
    drmSystems: Object.fromEntries(
      offered.map(([keySystem, { licenseServerUrl }]) => [
        keySystem,
        { licenseUrl: licenseServerUrl },
      ]),
    ),
    licenseXhrSetup(request, url, { keySystem }) {
      const options = optionsByKeySystem.get(keySystem);
      // Open the request before setting headers: `setRequestHeader` throws on a request that isn't
      // open. A key system without options still gets its request, just without additional
      // headers.
      request.open('POST', url);
      for (const [name, value] of Object.entries(options ? getLicenceHeaders(options) : {})) {
        request.setRequestHeader(name, value);
      }
    },
  };
}
