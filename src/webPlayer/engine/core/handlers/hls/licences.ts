import type { HlsConfig } from 'hls.js';
import { KeySystems } from '../../constants';
import { headersOf } from '../../tools';
import type { DrmOptions, KeySystemOptions } from '../../types';

type LicenceConfig = Pick<HlsConfig, 'emeEnabled' | 'drmSystems' | 'licenseXhrSetup'>;

/** Where the engine gets the keys of a stream. */
export function licencesFrom({ playReady, widevine }: DrmOptions = {}): LicenceConfig {
  const offered = Object.entries({
    [KeySystems.PLAYREADY]: playReady,
    [KeySystems.WIDEVINE]: widevine,
  }).filter((entry): entry is [string, KeySystemOptions] => entry[1] !== undefined);
  const options = new Map(offered);
  return {
    emeEnabled: options.size > 0,
    drmSystems: Object.fromEntries(
      offered.map(([keySystem, { licenseServerUrl }]) => [
        keySystem,
        { licenseUrl: licenseServerUrl },
      ]),
    ),
    licenseXhrSetup(request, url, { keySystem }) {
      const asked = options.get(keySystem);
      request.open('POST', url);
      for (const [name, value] of Object.entries(asked ? headersOf(asked) : {})) {
        request.setRequestHeader(name, value);
      }
    },
  };
}
