import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../../config/environment';
import type { StreamDrm } from '../../../lib/store/video/model';
import { getTracksPolicy, getWatermarkData } from './streamRules';

beforeEach(() => vi.resetModules());

test.each<[string, string, number, Partial<StreamDrm>, boolean]>([
  ['on an old Android device', 'androidtv', 24, { encryptionMode: 'CBC' }, false],
  ['on a newer Android device', 'androidtv', 25, { encryptionMode: 'CBC' }, true],
  ['in CTR mode', 'androidtv', 24, { encryptionMode: 'CTR' }, true],
  ['for other platforms', 'firetv', 34, { keySystems: ['PLAYREADY', 'FAIRPLAY'] }, false],
  ['without a list of key systems', 'androidtv', 34, { keySystems: undefined }, false],
  ['on a device with its own DRM', 'tvos', 0, { keySystems: ['FAIRPLAY'] }, true],
])(
  'whether an encrypted stream can be played %s',
  async (_, PLATFORM, apiLevel, drm, isSupported) => {
    vi.doMock('../../../../config/build', () => environmentOf({ PLATFORM }));
    const { device } = await import('../../../platform/device');
    device.apiLevel = apiLevel;
    const { isDrmSupported } = await import('./streamRules');
    const widevine = { url: '', jwtToken: '', keySystems: ['PLAYREADY', 'WIDEVINE'] };
    expect(isDrmSupported({ ...widevine, ...drm })).toBe(isSupported);
  },
);

test('the tenant defines the subtitles for each audio language', () => {
  expect(getTracksPolicy({ audioToSubtitleLanguages: { JPN: 'ENG', UND: 'ENG' } })).toEqual({
    items: [
      { audio: 'JPN', subtitle: 'ENG' },
      { audio: 'UND', subtitle: 'ENG' },
    ],
  });
  expect(getTracksPolicy(undefined)).toBeUndefined();
});

const watermark = { imageUrl: 'film.png', position: 'TOP_RIGHT' };

test.each([
  ['a logo with a relative height', { dimension: 'HEIGHT', percentage: 0.2 }, ['height', 0.2]],
  ['no logo with an unknown dimension', { dimension: 'DEPTH', percentage: 0.2 }, undefined],
  ['no logo without a size', { dimension: 'WIDTH', percentage: 0 }, undefined],
  ['no logo without a description', undefined, undefined],
])('a video on demand has %s', (_, display, size) => {
  const data = getWatermarkData({ watermark: { ...watermark, display }, isLive: false });
  expect(data && [data.logoStaticDimension, data.logoPlayerSizeRatio]).toEqual(size);
});

test('live streams have the logo of the tenant, if there is one', async () => {
  const { $realm } = await import('../../../foundation/realm/service');
  const rules = await import('./streamRules');
  expect(rules.getWatermarkData({ watermark, isLive: true })).toBeUndefined();
  Object.assign($realm.data.settings, { watermarkUrl: 'realm.png' });
  expect(rules.getWatermarkData({ watermark, isLive: true })).toEqual({
    logoUrl: 'realm.png',
    logoPosition: 'TOP_LEFT',
    logoStaticDimension: 'width',
    logoPlayerSizeRatio: 0.1,
  });
});
