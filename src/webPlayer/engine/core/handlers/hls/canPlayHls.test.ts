import { expect, test, vi } from 'vitest';
import { canPlayHls } from './canPlayHls';

const HLS = 'application/x-mpegURL';

test.each([
  ['plays HLS', HLS, ['MediaSource'], 'PROBABLY'],
  [
    'knows the other name of the format',
    'application/vnd.apple.mpegurl; charset=utf-8',
    ['MediaSource'],
    'PROBABLY',
  ],
  ['leaves other streams alone', 'application/dash+xml', ['MediaSource'], 'NO'],
  ['leaves HLS to browsers without Media Source Extensions', HLS, [], 'NO'],
  ['leaves HLS to Safari', HLS, ['MediaSource', 'WebKitMediaKeys'], 'NO'],
])('the engine %s', (_, contentType, facilities, answer) => {
  for (const name of facilities) vi.stubGlobal(name, class {});
  expect(canPlayHls(contentType)).toBe(answer);
});
