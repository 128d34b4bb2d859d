import { expect, test } from 'vitest';
import { isDamaged } from './damagedSegments';

const createBox = (name: string, length: number) => {
  const bytes = Buffer.alloc(length);
  bytes.writeUInt32BE(length);
  bytes.write(name, 4);
  return bytes;
};
const segment = Buffer.concat([
  createBox('styp', 24),
  createBox('moof', 100),
  createBox('mdat', 500),
]);

test.each([
  ['a complete MP4 segment', segment, false],
  ['an MP4 segment that was cut off', segment.subarray(0, 400), true],
  ['an error page', Buffer.from('<html><p>Please sign in</p></html>'), true],
  ['an empty response', Buffer.alloc(0), true],
  ['a segment of another format', Buffer.alloc(188, 'G\x40\x00\x10', 'latin1'), false],
])('%s is damaged or not', (_, bytes, expected) => {
  expect(isDamaged(bytes)).toBe(expected);
});
