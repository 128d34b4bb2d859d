import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';

beforeEach(() => vi.resetModules());

/** Imports `identity` as part of a client that was built with these settings. */
async function builtWith(settings: Record<string, string>) {
  vi.doMock('../../config/build', () => environmentOf(settings));
  return import('./identity');
}

test.each([
  ['Android TV', {}, '2.7.0 (1fd7575)'],
  ['a QA build', { QA: 'true', UAT: 'yes' }, 'QA-2.7.0 (1fd7575)'],
  ['an acceptance build', { UAT: 'yes' }, 'UAT-2.7.0 (1fd7575)'],
  [
    'a pull request for the browser of a device',
    { PLATFORM: 'webos', PR_NUMBER: '7' },
    'QA-2.7.0 (1fd7575)',
  ],
  ['a pull request on Android TV', { PR_NUMBER: '7' }, '2.7.0 (1fd7575)'],
  ['a whole commit hash', { COMMIT_HASH: '0123456789abcdef' }, '2.7.0 (0123456)'],
])('the displayed version of %s', async (_, settings, version) => {
  expect((await builtWith(settings)).appVersionInternalPrefixed).toBe(version);
});

test('on Tizen, viewers see the version of the billing store', async () => {
  const { appVersionPublic } = await builtWith({ PLATFORM: 'tizen', PLATFORM_VERSION: '4.1.0' });
  expect(appVersionPublic).toBe('4.1.0');
});

test.each([
  ['androidtv', undefined],
  ['firetv', 'isFireTV'],
  ['tizen', 'isTizen'],
  ['webos', 'isWebOs'],
  ['hisense', 'isVidaa'],
  ['none', 'isWeb'],
])('PLATFORM %s sets only its own flag', async (PLATFORM, flag) => {
  const identity = Object.entries(await builtWith({ PLATFORM }));
  const raised = identity.filter(([name, value]) => /^is[A-Z]/.test(name) && value === true);
  expect(raised.map(([name]) => name)).toEqual(flag ? [flag] : []);
});

test('an unknown platform stops the build', () => {
  expect(() => environmentOf({ PLATFORM: 'toaster' })).toThrow('PLATFORM is "toaster"');
});

test.each([
  ['the API key of its platform', { API_KEY: 'a', API_KEY_PRODUCTION_ANDROIDTV: 'b' }, 'b'],
  ['the API key of its environment', { API_KEY: 'a', API_KEY_PRODUCTION: 'c' }, 'c'],
  ['the only API key that is set', { API_KEY: 'a' }, 'a'],
  ['the API key of VIDAA on Hisense', { PLATFORM: 'hisense', API_KEY_PRODUCTION_VIDAA: 'e' }, 'e'],
  [
    'the API key of Fire TV on Fire TV',
    { PLATFORM: 'firetv', API_KEY_PRODUCTION_FIRETV: 'd', API_KEY: 'a' },
    'd',
  ],
])('a build uses %s', async (_, settings, key) => {
  expect((await builtWith(settings)).getApiKey()).toBe(key);
});

test('requests go to API_ROOT if it is set, otherwise to the local demo service', async () => {
  const given = await builtWith({ API_ROOT: 'https://tv.test/api' });
  expect(given.resolveBaseUrl()).toBe('https://tv.test/api/v2');

  vi.resetModules();
  const own = await builtWith({ PORT: '9000' });
  expect(own.resolveBaseUrl('v3')).toBe('http://localhost:9000/api/v3');
});

test('with PROXY_API, requests go to the host of the page, or below its base URL if it has one', async () => {
  vi.stubGlobal('location', { origin: 'https://page.test' });
  const settings = { PLATFORM: 'none', PROXY_API: 'true', API_ROOT: 'https://tv.test/api' };
  const { resolveBaseUrl } = await builtWith(settings);
  expect(resolveBaseUrl()).toBe('https://page.test/api/v2');
  vi.stubGlobal('baseUrl', 'https://base.test/tv/');
  expect(resolveBaseUrl()).toBe('https://base.test/tv/api/v2');
});
