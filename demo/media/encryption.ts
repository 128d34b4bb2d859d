import { createCipheriv } from 'node:crypto';
import { box, boxTypeOf, findBox, parseBoxes, u32 } from './boxes';
import type { Key } from './keys';

/**
 * Minimum number of bytes at the start of each NAL unit that stay unencrypted, so that players can read
 * its header.
 */
const MIN_CLEAR_BYTES = 100;

const totalLengthOf = (list: Buffer[]) => list.reduce((sum, { length }) => sum + length, 0);

/**
 * Returns a copy of the box in which `replace` has changed each inner box. `head` is the number of
 * bytes between the header of the box and the first inner box.
 */
const replaceInnerBoxes = (one: Buffer, head: number, replace: (inner: Buffer) => Buffer) =>
  box(boxTypeOf(one), one.subarray(8, 8 + head), ...parseBoxes(one, 8 + head).map(replace));

/**
 * Returns the sample entry of an encrypted track, which contains the original format and the id of the
 * key.
 */
function createProtectedEntry(entry: Buffer, { id }: Key): Buffer {
  const format = boxTypeOf(entry);
  const ivLength = 8;
  const protection = box(
    'sinf',
    box('frma', Buffer.from(format, 'latin1')),
    box('schm', u32(0), Buffer.from('cenc'), u32(0x10000)),
    box('schi', box('tenc', u32(0), Buffer.from([0, 0, 1, ivLength]), id)),
  );
  return box(format === 'mp4a' ? 'enca' : 'encv', entry.subarray(8), protection);
}

const containerTypes = ['moov', 'trak', 'mdia', 'minf', 'stbl'];

/** Returns the initialisation segment of a track with the description of its encryption. */
export function encryptInitSegment(initSegment: Buffer, key: Key): Buffer {
  const protect = (one: Buffer): Buffer => {
    if (containerTypes.includes(boxTypeOf(one))) return replaceInnerBoxes(one, 0, protect);
    return boxTypeOf(one) === 'stsd'
      ? replaceInnerBoxes(one, 8, (entry) => createProtectedEntry(entry, key))
      : one;
  };
  return Buffer.concat(parseBoxes(initSegment).map(protect));
}

/**
 * Returns the size of each sample in a segment, in bytes. The flags of the boxes say which optional
 * fields come before a size.
 */
function sampleSizesOf(tfhd: Buffer, trun: Buffer): number[] {
  const lengthOfFields = (flags: number, ...masks: number[]) =>
    4 * masks.filter((mask) => flags & mask).length;
  const tfhdFlags = tfhd.readUInt32BE(8);
  const defaultSize =
    tfhdFlags & 0x10 ? tfhd.readUInt32BE(16 + lengthOfFields(tfhdFlags, 0x1, 0x1, 0x2, 0x8)) : 0;
  const trunFlags = trun.readUInt32BE(8);
  const first = 16 + lengthOfFields(trunFlags, 0x1, 0x4);
  const entryLength = lengthOfFields(trunFlags, 0x100, 0x200, 0x400, 0x800);
  return Array.from({ length: trun.readUInt32BE(12) }, (_, index) =>
    trunFlags & 0x200
      ? trun.readUInt32BE(first + index * entryLength + lengthOfFields(trunFlags, 0x100))
      : defaultSize,
  );
}

/**
 * Encrypts a sample in place. Returns the data that players need to decrypt the sample: the
 * initialisation vector and, for video, the lengths of the clear and encrypted parts.
 */
function encryptSample(sample: Buffer, iv: Buffer, key: Key, isVideo: boolean): Buffer {
  const cipher = createCipheriv('aes-128-ctr', key.value, Buffer.concat([iv, u32(0, 0)]));
  const encrypt = (part: Buffer) => cipher.update(part).copy(part);
  if (!isVideo) {
    encrypt(sample);
    return iv;
  }
  const ranges: Buffer[] = [];
  for (let at = 0; at < sample.length; ) {
    const length = 4 + sample.readUInt32BE(at);
    // Encrypt only whole blocks of 16 bytes.
    const encryptedLength = Math.max(0, length - MIN_CLEAR_BYTES) & ~15;
    encrypt(sample.subarray(at + length - encryptedLength, at + length));
    const range = Buffer.alloc(6);
    range.writeUInt16BE(length - encryptedLength);
    range.writeUInt32BE(encryptedLength, 2);
    ranges.push(range);
    at += length;
  }
  return Buffer.concat([iv, Buffer.from([0, ranges.length]), ...ranges]);
}

/**
 * Encrypts a segment with the "cenc" scheme. Each sample has its own initialisation vector, so that
 * players can decrypt it without the samples before.
 */
export function encryptSegment(segment: Buffer, number: number, key: Key, isVideo: boolean) {
  const [moof, mdat] = [findBox(segment, 'moof'), findBox(segment, 'mdat')];
  const [mfhd, traf] = [findBox(moof, 'mfhd', 8), findBox(moof, 'traf', 8)];
  const [tfhd, trun] = [findBox(traf, 'tfhd', 8), findBox(traf, 'trun', 8)];
  let at = 8;
  const auxiliaryData = sampleSizesOf(tfhd, trun).map((size, index) => {
    at += size;
    return encryptSample(mdat.subarray(at - size, at), u32(number, index), key, isVideo);
  });
  const senc = box('senc', u32(isVideo ? 2 : 0, auxiliaryData.length), ...auxiliaryData);
  const lengths = Buffer.from(auxiliaryData.map(({ length }) => length));
  const saiz = box('saiz', u32(0), Buffer.from([0]), u32(auxiliaryData.length), lengths);
  const saioLength = 20;
  // Add the size of the new boxes to the offset of the media data, because they come before that data.
  const addedLength = senc.length + saiz.length + saioLength;
  trun.writeInt32BE(trun.readInt32BE(16) + addedLength, 16);
  const track = [tfhd, findBox(traf, 'tfdt', 8), trun, saiz];
  const sencHeaderLength = 16;
  const auxiliaryDataOffset =
    8 + mfhd.length + 8 + totalLengthOf(track) + saioLength + sencHeaderLength;
  const saio = box('saio', u32(0, 1, auxiliaryDataOffset));
  return Buffer.concat([box('moof', mfhd, box('traf', ...track, saio, senc)), mdat]);
}
