/*
 * Checks how `ShakaDrm` configures Shaka Player for the key systems of a device, and how it
 * changes licence requests. `prepare` builds it with a stubbed device and a fake engine whose
 * calls are recorded. `init` then looks for supported key systems, and `handleLicenseRequest`
 * relies on the options passed to `init`.
 */
import { expect, test, vi } from 'vitest';
import {
  KEY_SYSTEM_PLAYREADY_RECOMMENDATION as HARDWARE_PLAYREADY,
  KeySystems,
} from '../core/constants';
import { stubKeySystems } from '../drm/testing';
import type { Engine, EngineRequest } from './engine';
import { ShakaDrm } from './ShakaDrm';

const { PLAYREADY, WIDEVINE } = KeySystems;
/**
 * The number by which Shaka Player marks a request as a licence request.
 */
const LICENSE = 2;

/** Creates a `ShakaDrm` for a device with these key systems. Shaka Player has chosen the first one. */
function prepare(granted: string[]) {
  stubKeySystems(granted);
  const configure = vi.fn();
  const network = { registerRequestFilter: vi.fn(), unregisterRequestFilter: vi.fn() };
  const logger = { debug: vi.fn(), info: vi.fn(), warn: vi.fn(), error: vi.fn() };
  const drm = new ShakaDrm({
    config: { widevine: { persistentStateRequired: true } },
    createLogger: () => logger,
    engine: {
      configure,
      // Removes the security level, as Shaka Player reports just the id. Without a supported key
      // system the id is undefined.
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

/**
 * The stub compares id and level together, so Widevine is granted at this level but refused at a
 * higher one or without a level.
 */
const softwareWidevine = `${WIDEVINE} SW_SECURE_CRYPTO`;

test('Shaka Player gets the licence servers and the order of the key systems', async () => {
  // Widevine comes first here, yet both PlayReady ids must precede it in `preferredKeySystems`.
  const { drm, configure } = prepare([softwareWidevine, PLAYREADY, `${HARDWARE_PLAYREADY} 3000`]);
  expect(await drm.init({ ...switches, drm: options })).toBe(true);
  // The level `3000` is expected under the plain PlayReady id, which `keySystemsMapping` maps to
  // the hardware id. Both ids need an entry in `servers`, with the same URL.
  expect(configure.mock.lastCall?.[0].drm).toMatchObject({
    advanced: {
      [PLAYREADY]: { persistentStateRequired: false, videoRobustness: ['3000'] },
      [WIDEVINE]: { persistentStateRequired: true, videoRobustness: ['SW_SECURE_CRYPTO'] },
    },
    keySystemsMapping: { [PLAYREADY]: HARDWARE_PLAYREADY },
    preferredKeySystems: [HARDWARE_PLAYREADY, PLAYREADY, WIDEVINE],
    servers: {
      [HARDWARE_PLAYREADY]: '/playready',
      [PLAYREADY]: '/playready',
      [WIDEVINE]: '/widevine',
    },
  });
});

test('the settings of Shaka Player do not change if no key system is supported', async () => {
  const { drm, configure, network } = prepare([]);
  expect(await drm.init({ ...switches, drm: options })).toBe(false);
  // Neither the configuration nor a request filter may be touched when `init` returns false.
  expect([configure.mock.calls, network.registerRequestFilter.mock.calls]).toEqual([[], []]);
});

test('a licence request gets additional headers, and the options stay unchanged', async () => {
  const { drm } = prepare([softwareWidevine]);
  const headers = { Authorization: 'Bearer 1' };
  await drm.init({
    ...switches,
    drm: { widevine: { licenseServerUrl: '/', headers, customData: 'a' } },
  });
  // This header is already in the request and must survive when the others are added.
  const request = { headers: { SOAPAction: 'b' } } as unknown as EngineRequest;
  drm.handleLicenseRequest(LICENSE, request);
  expect(request.headers).toEqual({ SOAPAction: 'b', Authorization: 'Bearer 1', CustomData: 'a' });
  // `CustomData` must be added to the request alone. Written into the caller's `headers` object,
  // it would remain there after the request.
  expect(headers).toEqual({ Authorization: 'Bearer 1' });
});
