import { expect, test } from 'vitest';
import { isDamaged } from './damagedSegments';

const box = (name: string, length: number) => {
  const bytes = Buffer.alloc(length);
  bytes.writeUInt32BE(length);
  bytes.write(name, 4);
  return bytes;
};
const segment = Buffer.concat([box('styp', 24), box('moof', 100), box('mdat', 500)]);

test.each([
  ['a whole MP4 segment', segment, false],
  ['an MP4 segment without its end', segment.subarray(0, 400), true],
  ['the page of a server in trouble', Buffer.from('<html><p>Please sign in</p></html>'), true],
  ['an empty answer', Buffer.alloc(0), true],
  ['a segment of another format', Buffer.alloc(188, 'G\x40\x00\x10', 'latin1'), false],
])('%s is damaged or not', (_, bytes, expected) => {
  expect(isDamaged(bytes)).toBe(expected);
});
