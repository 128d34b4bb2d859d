import { ROUND, SEGMENT, stillOf } from './clips';
import type { Stream } from './streams';

const HEADER = 64;
const ENTRY = 8;
const END = 0xffffffff;

/** The pictures that a seek bar shows, all in one file (the BIF format): one for each round of the clip. */
export function previews({ first, end, clipAt }: Stream): Buffer {
  const pictures: Buffer[] = [];
  for (let segment = first; segment < end; segment += ROUND) {
    pictures.push(stillOf(clipAt(segment), segment % ROUND));
  }
  const head = Buffer.alloc(HEADER + (pictures.length + 1) * ENTRY);
  head.write('\x89BIF\r\n\x1a\n', 'latin1');
  head.writeUInt32LE(pictures.length, 12);
  head.writeUInt32LE(ROUND * SEGMENT * 1000, 16);
  let offset = head.length;
  pictures.forEach((picture, index) => {
    head.writeUInt32LE(index, HEADER + index * ENTRY);
    head.writeUInt32LE(offset, HEADER + index * ENTRY + 4);
    offset += picture.length;
  });
  head.writeUInt32LE(END, head.length - ENTRY);
  head.writeUInt32LE(offset, head.length - 4);
  return Buffer.concat([head, ...pictures]);
}
