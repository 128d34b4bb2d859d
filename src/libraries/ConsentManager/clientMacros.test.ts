import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import { demoSettings } from '../../../demo/core/secrets';
import { demoForTest } from '../../../demo/testing';
import type { Engine } from '../../platform/engine';

beforeEach(() => vi.resetModules());

const television: Engine = {
  connectionType: undefined,
  pageAddress: undefined,
  pagePath: '/tv',
  cookies: 'xusprivacy=no; usprivacy=1YNN; euconsent-v2=old; eupubconsent-v2=new',
  language: 'de-DE',
  doNotTrack: '',
  operatingSystem: 'Tizen',
  isMobile: false,
  screen: { width: 1920, height: 1080 },
};

function importForPlatform(PLATFORM: string, engine: Partial<Engine> = {}) {
  vi.doMock('../../../config/build', () => environmentOf({ ...demoSettings(), PLATFORM }));
  vi.doMock('../../platform/engine', () => ({ engine: { ...television, ...engine } }));
  return import('./clientMacros');
}

test('a native build sends headers about itself, the device and the consent', async () => {
  const { getClientMacroHttpHeaders } = await importForPlatform('androidtv');
  expect(await getClientMacroHttpHeaders(false)).toEqual({
    'CM-APP-NAME': 'KTX TV',
    'CM-APP-VERSION': '2.7.0 (1fd7575)',
    'CM-DVC-DNT': '0',
    'CM-DVC-H': '1080',
    'CM-DVC-W': '1920',
    'CM-DVC-LANG': 'en',
    'CM-DVC-OS': '2',
    'CM-DVC-OSV': '14',
    'CM-DVC-TYPE': '3',
    'CM-APP-BUNDLE': 'tv.ktx.client',
    'CM-DVC-MAKE': 'KTX',
    'CM-DVC-MODEL': 'Television',
    'CM-APP-STOREID': '',
    'CM-CST-TCF': '',
    'CM-CST-USP': '',
  });
});

test('a browser build sends headers about its page', async () => {
  const { getClientMacroHttpHeaders, getAdsMacroHttpHeaders } = await importForPlatform('xbox', {
    operatingSystem: 'Windows 10',
    doNotTrack: 'yes',
  });
  const headers = {
    'CM-APP-NAME': 'WebTV',
    'CM-APP-VERSION': '2.7.0 (1fd7575)',
    'CM-DVC-DNT': '1',
    'CM-DVC-H': '1080',
    'CM-DVC-W': '1920',
    'CM-DVC-LANG': 'de-DE',
    'CM-DVC-OS': '28',
    'CM-DVC-TYPE': '6',
    'CM-WEB-MBL': '0',
    'CM-WEB-PAGE': '/tv',
  };
  expect(await getClientMacroHttpHeaders(true)).toEqual({
    ...headers,
    'CM-CST-TCF': '',
    'CM-CST-USP': '',
  });
  expect(getAdsMacroHttpHeaders('WebTV', '2.7.0 (1fd7575)', '6')).toEqual({
    ...headers,
    'CM-CST-TCF': 'new',
    'CM-CST-USP': '1YNN',
  });
});

test.each([
  ['Tizen', '25'],
  ['Chrome OS', '8'],
  ['Windows 11', '28'],
  ['Haiku', undefined],
  ['constructor', undefined],
])('the code of %s is %s', async (operatingSystem, code) => {
  const { getOperatingSystem } = await importForPlatform('tizen', { operatingSystem });
  expect(getOperatingSystem()).toBe(code);
});

test('the headers are only sent with requests for a title', async () => {
  const { address, world } = await demoForTest();
  vi.stubGlobal('location', new URL(address));
  await importForPlatform('androidtv');
  const { Platform } = await import('../../platform/Platform');
  Object.assign(Platform, { deviceModel: 'Télé 電視\n' });
  const { $http, API_URL_V4 } = await import('../../foundation/http/client');

  const paths = ['/vod/123', '/event/123', '/vod/one', '/stream/vod/123', `${API_URL_V4}/vod/123`];
  for (const path of paths) await $http.get(path).catch(() => {});
  const models = world.log.entries.map(({ path, headers }) => [path, headers['cm-dvc-model']]);
  expect(models).toEqual([
    ['/api/v2/vod/123', 'Tele ???'],
    ['/api/v2/event/123', 'Tele ???'],
    ['/api/v2/vod/one', undefined],
    ['/api/v2/stream/vod/123', undefined],
    ['/api/v4/vod/123', undefined],
  ]);
});
