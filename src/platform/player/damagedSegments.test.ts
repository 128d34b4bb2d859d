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
  ['a complete MP4 segment is not damaged', segment, false],
  ['an MP4 segment that was cut off is damaged', segment.subarray(0, 400), true],
  [
    'an error page counts as a damaged segment',
    Buffer.from('<html>\r\n<p>Please sign in</p></html>'),
    true,
  ],
  ['an empty response counts as a damaged segment', Buffer.alloc(0), true],
  [
    'a segment of another format is never regarded as damaged',
    Buffer.alloc(188, 'G\x40\x00\x10', 'latin1'),
    false,
  ],
])('%s', (_, bytes, expected) => {
  expect(isDamaged(bytes)).toBe(expected);
});
