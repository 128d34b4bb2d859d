import { expect, test } from 'vitest';
import type { StreamDrm } from '../../../lib/store/video/model';
import { getSourceList } from './sourceList';

const drm = (...keySystems: string[]): StreamDrm => ({ url: 'l', jwtToken: 't', keySystems });
const widevine = drm('WIDEVINE');

test.each([
  [
    'open streams come first, then those with a licence',
    {
      dash: [{ url: 'open.mpd' }, { url: 'a.mpd', drm: widevine }],
      hlsWidevine: [{ url: 'b.m3u8', drm: widevine }, { url: 'open-too.m3u8' }],
      hls: [{ url: 'c.m3u8' }, { url: 'd.m3u8', drm: widevine }],
    },
    ['c.m3u8', 'd.m3u8', 'b.m3u8', 'a.mpd'],
  ],
  [
    'a licence that the set has no keys for is of no use',
    { hls: [{ url: 'a.m3u8', drm: drm('PLAYREADY') }, { url: 'b.m3u8' }] },
    ['b.m3u8'],
  ],
  ['nothing can be played without a stream', {}, []],
])('%s', (_, streams, expected) => {
  expect(getSourceList(streams).map(({ url }) => url)).toEqual(expected);
});
