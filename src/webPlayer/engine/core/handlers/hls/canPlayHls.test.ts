import { expect, test, vi } from 'vitest';
import { canPlayHls } from './canPlayHls';

const HLS = 'application/x-mpegURL';

test.each([
  ['plays HLS', HLS, ['MediaSource'], 'PROBABLY'],
  [
    'knows it by its other name',
    'application/vnd.apple.mpegurl; charset=utf-8',
    ['MediaSource'],
    'PROBABLY',
  ],
  ['leaves other streams alone', 'application/dash+xml', ['MediaSource'], 'NO'],
  ['leaves it to browsers that cannot be fed', HLS, [], 'NO'],
  ["leaves it to Apple's browsers", HLS, ['MediaSource', 'WebKitMediaKeys'], 'NO'],
])('the engine %s', (_, contentType, facilities, answer) => {
  for (const name of facilities) vi.stubGlobal(name, class {});
  expect(canPlayHls(contentType)).toBe(answer);
});
