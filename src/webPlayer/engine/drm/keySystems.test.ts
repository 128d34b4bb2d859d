/*
 * Tests the detection of key systems, encryption schemes and security levels against a stubbed
 * `navigator`. Each stubbed device grants, rejects or never answers a request. Fake timers let the
 * timeout for silent devices pass at once, so they must be installed before the detection starts.
 */
import { afterEach, expect, test, vi } from 'vitest';
import {
  getMaximumWidevineRobustness,
  getSupportedKeySystems,
  isKeySystemPlayReady,
} from './keySystems';

afterEach(() => void vi.useRealTimers());

/**
 * Decides on one request: true grants it, false rejects it, and "silence" leaves it pending
 * forever.
 */
type Ask = (keySystem: string, wanted: MediaKeySystemMediaCapability) => boolean | 'silence';

/**
 * Stubs a device. `has` decides which key systems and encryption schemes the device supports. An old
 * device ignores the requested scheme.
 */
function stubDevice(has: Ask, isOld = false) {
  const requestMediaKeySystemAccess = async (
    keySystem: string,
    [{ videoCapabilities = [] } = {}]: MediaKeySystemConfiguration[],
  ) => {
    // A missing scheme becomes null, as in browsers that know the property. An old device leaves
    // the property out of its answer entirely, and the detection tells the two apart by its
    // presence.
    const [{ encryptionScheme = null, ...video } = {}] = videoCapabilities;
    const answer = has(keySystem, isOld ? video : { ...video, encryptionScheme });
    if (answer === 'silence') await new Promise(() => {});
    if (!answer) throw new Error('Not supported');
    const granted = isOld ? video : { ...video, encryptionScheme };
    return { getConfiguration: () => ({ videoCapabilities: [granted] }) };
  };
  vi.stubGlobal('navigator', { requestMediaKeySystemAccess });
}

const isWidevine = (keySystem: string) => keySystem === 'com.widevine.alpha';

// The old device grants both schemes without naming one. The detection then trusts only the
// default scheme of the key system, which is CENC for Widevine.
test.each<[string, Ask, boolean, string[] | undefined]>([
  ['supports both schemes', isWidevine, false, ['cbcs-1-9', 'cenc']],
  [
    'supports one scheme',
    (id, { encryptionScheme: s }) => isWidevine(id) && s !== 'cenc',
    false,
    ['cbcs-1-9'],
  ],
  ['ignores the requested scheme', isWidevine, true, ['cenc']],
  ['never answers', () => 'silence', false, undefined],
])('a device that %s', async (_, has, isOld, encryptionSchemes = []) => {
  vi.useFakeTimers();
  stubDevice(has, isOld);
  const answer = getSupportedKeySystems({ enableFairPlay: false });
  // Without this, the answer for the silent device would never arrive, since its timeout runs on
  // the fake clock.
  await vi.runAllTimersAsync();
  // FairPlay has no entry because it is disabled, whereas PlayReady is enabled and therefore
  // listed as unsupported.
  expect(await answer).toEqual({
    'com.microsoft.playready': { isSupported: false, encryptionSchemes: [] },
    'com.widevine.alpha': { isSupported: encryptionSchemes.length > 0, encryptionSchemes },
  });
});

test('the highest security level is found, even if the device does not answer after that', async () => {
  vi.useFakeTimers();
  // The levels are requested one after the other from the lowest. The third request hangs, so the
  // timeout ends the search and the second level, the last one granted, is returned.
  stubDevice((_, { robustness }) => (robustness === 'HW_SECURE_CRYPTO' ? 'silence' : true));
  const answer = getMaximumWidevineRobustness();
  await vi.runAllTimersAsync();
  // The audio level is empty because only video is tested by default.
  expect(await answer).toEqual({ videoRobustness: 'SW_SECURE_DECODE', audioRobustness: '' });
});

test.each([
  ['com.microsoft.playready.recommendation', true],
  ['com.chromecast.playready', true],
  ['com.widevine.alpha', false],
  [undefined, false],
])('%s is PlayReady: %s', (id, is) => expect(isKeySystemPlayReady(id)).toBe(is));
