import { SEGMENT_SECONDS, SEGMENTS_PER_CLIP, thumbnailOf } from './clips';
import type { Stream } from './streams';

const HEADER_LENGTH = 64;
const ENTRY_LENGTH = 8;
const END_MARKER = 0xffffffff;

/**
 * Returns the thumbnails for the player's progress bar as one file in the BIF format. It contains one
 * image for every 20 seconds, the duration of a clip.
 */
export function createThumbnailsFile({ first, end, clipAt }: Stream): Buffer {
  const images: Buffer[] = [];
  for (let segment = first; segment < end; segment += SEGMENTS_PER_CLIP) {
    images.push(thumbnailOf(clipAt(segment), segment % SEGMENTS_PER_CLIP));
  }
  const header = Buffer.alloc(HEADER_LENGTH + (images.length + 1) * ENTRY_LENGTH);
  header.write('\x89BIF\r\n\x1a\n', 'latin1');
  header.writeUInt32LE(images.length, 12);
  header.writeUInt32LE(SEGMENTS_PER_CLIP * SEGMENT_SECONDS * 1000, 16);
  let offset = header.length;
  images.forEach((image, index) => {
    header.writeUInt32LE(index, HEADER_LENGTH + index * ENTRY_LENGTH);
    header.writeUInt32LE(offset, HEADER_LENGTH + index * ENTRY_LENGTH + 4);
    offset += image.length;
  });
  header.writeUInt32LE(END_MARKER, header.length - ENTRY_LENGTH);
  header.writeUInt32LE(offset, header.length - 4);
  return Buffer.concat([header, ...images]);
}
