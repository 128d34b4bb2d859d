import { afterEach, expect, test, vi } from 'vitest';
import {
  getMaximumWidevineRobustness,
  getSupportedKeySystems,
  isKeySystemPlayReady,
} from './keySystems';

afterEach(() => void vi.useRealTimers());

type Ask = (keySystem: string, wanted: MediaKeySystemMediaCapability) => boolean | 'silence';

/** A set that decrypts what `has` says; an older one overlooks by which scheme. */
function setWith(has: Ask, isOld = false) {
  const requestMediaKeySystemAccess = async (
    keySystem: string,
    [{ videoCapabilities = [] } = {}]: MediaKeySystemConfiguration[],
  ) => {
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

test.each<[string, Ask, boolean, string[] | undefined]>([
  ['tells its schemes', isWidevine, false, ['cbcs-1-9', 'cenc']],
  [
    'lacks one',
    (id, { encryptionScheme: s }) => isWidevine(id) && s !== 'cenc',
    false,
    ['cbcs-1-9'],
  ],
  ['is too old for the question', isWidevine, true, ['cenc']],
  ['never answers', () => 'silence', false, undefined],
])('a set that %s', async (_, has, isOld, encryptionSchemes = []) => {
  vi.useFakeTimers();
  setWith(has, isOld);
  const answer = getSupportedKeySystems({ enableFairPlay: false });
  await vi.runAllTimersAsync();
  expect(await answer).toEqual({
    'com.microsoft.playready': { isSupported: false, encryptionSchemes: [] },
    'com.widevine.alpha': { isSupported: encryptionSchemes.length > 0, encryptionSchemes },
  });
});

test('the strongest level counts, also where the set falls silent after it', async () => {
  vi.useFakeTimers();
  setWith((_, { robustness }) => (robustness === 'HW_SECURE_CRYPTO' ? 'silence' : true));
  const answer = getMaximumWidevineRobustness();
  await vi.runAllTimersAsync();
  expect(await answer).toEqual({ videoRobustness: 'SW_SECURE_DECODE', audioRobustness: '' });
});

test.each([
  ['com.microsoft.playready.recommendation', true],
  ['com.chromecast.playready', true],
  ['com.widevine.alpha', false],
  [undefined, false],
])('%s is PlayReady: %s', (id, is) => expect(isKeySystemPlayReady(id)).toBe(is));
