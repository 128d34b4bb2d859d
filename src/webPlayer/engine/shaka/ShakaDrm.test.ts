import { expect, test, vi } from 'vitest';
import {
  KEY_SYSTEM_PLAYREADY_RECOMMENDATION as HARDWARE_PLAYREADY,
  KeySystems,
} from '../core/constants';
import type { Engine, EngineRequest } from './engine';
import { ShakaDrm } from './ShakaDrm';

const { PLAYREADY, WIDEVINE } = KeySystems;
const LICENSE = 2;

/** A set that grants these, on which the engine chose the first. */
function prepare(granted: string[]) {
  vi.stubGlobal('navigator', {
    userAgent: '',
    requestMediaKeySystemAccess: async (
      keySystem: string,
      [wanted]: MediaKeySystemConfiguration[],
    ) => {
      const { robustness = '' } = wanted?.videoCapabilities?.[0] ?? {};
      if (granted.includes(`${keySystem} ${robustness}`.trim())) return {};
      throw new Error('Not here');
    },
  });
  const configure = vi.fn();
  const network = { registerRequestFilter: vi.fn(), unregisterRequestFilter: vi.fn() };
  const logger = { debug: vi.fn(), info: vi.fn(), warn: vi.fn(), error: vi.fn() };
  const drm = new ShakaDrm({
    config: { widevine: { persistentStateRequired: true } },
    createLogger: () => logger,
    engine: {
      configure,
      drmInfo: () => ({ keySystem: granted[0]?.split(' ')[0] }),
      getNetworkingEngine: () => network,
      resetConfiguration: vi.fn(),
    } as unknown as Engine,
    shakaConfig: {},
  });
  return { drm, configure, network };
}

const licences = (licenseServerUrl: string) => ({ licenseServerUrl, headers: {} });
const options = { widevine: licences('/widevine'), playReady: licences('/playready') };
const switches = { enableHardwareDrm: true, experimentalSkipWidevineAndroidPatch: false };

const softwareWidevine = `${WIDEVINE} SW_SECURE_CRYPTO`;
const hardwareWidevine = `${WIDEVINE} HW_SECURE_ALL`;
const hardwarePlayReady = `${HARDWARE_PLAYREADY} 3000`;

test.each([
  [
    'without hardware, Widevine comes first',
    [softwareWidevine, PLAYREADY],
    {},
    { [WIDEVINE]: ['SW_SECURE_CRYPTO'], [PLAYREADY]: [] },
  ],
  [
    'PlayReady comes first where it alone decrypts in hardware',
    [softwareWidevine, PLAYREADY, hardwarePlayReady],
    {},
    { [HARDWARE_PLAYREADY]: ['3000'], [PLAYREADY]: ['3000'], [WIDEVINE]: ['SW_SECURE_CRYPTO'] },
  ],
  [
    'Widevine stays first where both do',
    [softwareWidevine, hardwareWidevine, PLAYREADY, hardwarePlayReady],
    {},
    { [WIDEVINE]: ['HW_SECURE_ALL'], [HARDWARE_PLAYREADY]: ['3000'], [PLAYREADY]: ['3000'] },
  ],
  [
    'a switch of its own keeps PlayReady out of the hardware',
    [softwareWidevine, PLAYREADY, hardwarePlayReady],
    { enablePlayReadyHardwareDrm: false },
    { [WIDEVINE]: ['SW_SECURE_CRYPTO'], [PLAYREADY]: [] },
  ],
  [
    'one that failed is left out, under all its names',
    [softwareWidevine, PLAYREADY, hardwarePlayReady],
    { selectedKeySystem: HARDWARE_PLAYREADY },
    { [WIDEVINE]: ['SW_SECURE_CRYPTO'] },
  ],
])('%s', async (_, granted, wanted, expected) => {
  const { drm, configure } = prepare(granted);
  expect(await drm.init({ ...switches, ...wanted, drm: options })).toBe(true);
  const told = configure.mock.lastCall?.[0].drm;
  const levels = told.preferredKeySystems.map((name: string) => [
    name,
    told.advanced[name].videoRobustness,
  ]);
  expect(levels).toEqual(Object.entries(expected));
  expect(Object.keys(told.servers).sort()).toEqual(Object.keys(expected).sort());
});

test('the engine is left alone where nothing can be decrypted', async () => {
  const { drm, configure, network } = prepare([]);
  expect(await drm.init({ ...switches, drm: options })).toBe(false);
  expect([configure.mock.calls, network.registerRequestFilter.mock.calls]).toEqual([[], []]);
});

test("a licence request gets its headers beside the key system's own, and nobody's record changes", async () => {
  const { drm } = prepare([softwareWidevine]);
  const headers = { Authorization: 'Bearer 1' };
  await drm.init({
    ...switches,
    drm: { widevine: { licenseServerUrl: '/', headers, customData: 'a' } },
  });
  const request = { headers: { SOAPAction: 'b' } } as unknown as EngineRequest;
  drm.handleLicenseRequest(LICENSE, request);
  expect(request.headers).toEqual({ SOAPAction: 'b', Authorization: 'Bearer 1', CustomData: 'a' });
  expect(headers).toEqual({ Authorization: 'Bearer 1' });
});
