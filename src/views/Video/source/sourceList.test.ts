import { expect, test, vi } from 'vitest';
import { environmentOf } from '../../../../config/environment';
import type { StreamDrm } from '../../../lib/store/video/model';
import { getSourceList } from './sourceList';

const drm = (...keySystems: string[]): StreamDrm => ({ url: 'l', jwtToken: 't', keySystems });
const widevine = drm('WIDEVINE');

test.each([
  [
    'HLS streams come first, then those with Widevine',
    {
      dash: [{ url: 'open.mpd' }, { url: 'a.mpd', drm: widevine }],
      hlsWidevine: [{ url: 'b.m3u8', drm: widevine }, { url: 'open-too.m3u8' }],
      hls: [{ url: 'c.m3u8' }, { url: 'd.m3u8', drm: widevine }],
    },
    ['c.m3u8', 'd.m3u8', 'b.m3u8', 'a.mpd'],
  ],
  [
    'streams with an unsupported key system are left out',
    { hls: [{ url: 'a.m3u8', drm: drm('PLAYREADY') }, { url: 'b.m3u8' }] },
    ['b.m3u8'],
  ],
  ['nothing can be played without a stream', {}, []],
])('%s', (_, streams, expected) => {
  expect(getSourceList(streams).map(({ url }) => url)).toEqual(expected);
});

test.each([
  ['androidtv', ['a.m3u8', 'b.mpd']],
  ['tizen', ['a.m3u8', 'a.mpd', 'b.mpd']],
  ['tvos', ['a.m3u8']],
])('%s only tries formats that its player supports', async (PLATFORM, expected) => {
  vi.resetModules();
  vi.doMock('../../../../config/build', () => environmentOf({ PLATFORM }));
  const { getSourceList } = await import('./sourceList');
  const dash = [{ url: 'a.mpd' }, { url: 'b.mpd', drm: widevine }];
  const sources = getSourceList({ hls: [{ url: 'a.m3u8' }], dash });
  expect(sources.map(({ url }) => url)).toEqual(expected);
});
