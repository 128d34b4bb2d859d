import { createCipheriv } from 'node:crypto';
import { box, boxesIn, boxIn, typeOf, u32 } from './boxes';
import type { Key } from './keys';

/** At least this much of each unit of a picture stays clear: players read its beginning. */
const CLEAR = 100;

const lengthOf = (list: Buffer[]) => list.reduce((sum, { length }) => sum + length, 0);

/** The same box with each of those inside replaced; `head` bytes come before them. */
const rebuilt = (one: Buffer, head: number, replace: (inner: Buffer) => Buffer) =>
  box(typeOf(one), one.subarray(8, 8 + head), ...boxesIn(one, 8 + head).map(replace));

/** How the samples of a track are hidden, in place of the name of their format. */
function hiddenEntry(entry: Buffer, { id }: Key): Buffer {
  const format = typeOf(entry);
  const lengthOfStart = 8;
  const protection = box(
    'sinf',
    box('frma', Buffer.from(format, 'latin1')),
    box('schm', u32(0), Buffer.from('cenc'), u32(0x10000)),
    box('schi', box('tenc', u32(0), Buffer.from([0, 0, 1, lengthOfStart]), id)),
  );
  return box(format === 'mp4a' ? 'enca' : 'encv', entry.subarray(8), protection);
}

const around = ['moov', 'trak', 'mdia', 'minf', 'stbl'];

/** What a player reads before the first segment, for a track that is encrypted. */
export function encryptedOpening(opening: Buffer, key: Key): Buffer {
  const described = (one: Buffer): Buffer => {
    if (around.includes(typeOf(one))) return rebuilt(one, 0, described);
    return typeOf(one) === 'stsd' ? rebuilt(one, 8, (entry) => hiddenEntry(entry, key)) : one;
  };
  return Buffer.concat(boxesIn(opening).map(described));
}

/** The bytes of each sample. Optional fields stand before it, and which ones, the flags say. */
function sampleSizes(tfhd: Buffer, trun: Buffer): number[] {
  const fieldsIn = (flags: number, ...masks: number[]) =>
    4 * masks.filter((mask) => flags & mask).length;
  const usual = tfhd.readUInt32BE(8);
  const usualSize = usual & 0x10 ? tfhd.readUInt32BE(16 + fieldsIn(usual, 0x1, 0x1, 0x2, 0x8)) : 0;
  const flags = trun.readUInt32BE(8);
  const first = 16 + fieldsIn(flags, 0x1, 0x4);
  const each = fieldsIn(flags, 0x100, 0x200, 0x400, 0x800);
  return Array.from({ length: trun.readUInt32BE(12) }, (_, index) =>
    flags & 0x200 ? trun.readUInt32BE(first + index * each + fieldsIn(flags, 0x100)) : usualSize,
  );
}

/** Encrypts a sample where it lies, and gives what a player must know of it. */
function encryptSample(sample: Buffer, start: Buffer, key: Key, isPicture: boolean): Buffer {
  const cipher = createCipheriv('aes-128-ctr', key.value, Buffer.concat([start, u32(0, 0)]));
  const hide = (part: Buffer) => cipher.update(part).copy(part);
  if (!isPicture) {
    hide(sample);
    return start;
  }
  const ranges: Buffer[] = [];
  for (let at = 0; at < sample.length; ) {
    const length = 4 + sample.readUInt32BE(at);
    // What is hidden is a whole number of blocks.
    const hidden = Math.max(0, length - CLEAR) & ~15;
    hide(sample.subarray(at + length - hidden, at + length));
    const range = Buffer.alloc(6);
    range.writeUInt16BE(length - hidden);
    range.writeUInt32BE(hidden, 2);
    ranges.push(range);
    at += length;
  }
  return Buffer.concat([start, Buffer.from([0, ranges.length]), ...ranges]);
}

/** A segment as "cenc" has it: each sample encrypted by itself, so that a player can begin anywhere. */
export function encryptedSegment(segment: Buffer, number: number, key: Key, isPicture: boolean) {
  const [moof, mdat] = [boxIn(segment, 'moof'), boxIn(segment, 'mdat')];
  const [mfhd, traf] = [boxIn(moof, 'mfhd', 8), boxIn(moof, 'traf', 8)];
  const [tfhd, trun] = [boxIn(traf, 'tfhd', 8), boxIn(traf, 'trun', 8)];
  let at = 8;
  const notes = sampleSizes(tfhd, trun).map((size, index) => {
    at += size;
    return encryptSample(mdat.subarray(at - size, at), u32(number, index), key, isPicture);
  });
  const senc = box('senc', u32(isPicture ? 2 : 0, notes.length), ...notes);
  const lengths = Buffer.from(notes.map(({ length }) => length));
  const saiz = box('saiz', u32(0), Buffer.from([0]), u32(notes.length), lengths);
  const lengthOfSaio = 20;
  // The data lies further away by what the fragment gains.
  const gained = senc.length + saiz.length + lengthOfSaio;
  trun.writeInt32BE(trun.readInt32BE(16) + gained, 16);
  const track = [tfhd, boxIn(traf, 'tfdt', 8), trun, saiz];
  const headOfSenc = 16;
  const notesAt = 8 + mfhd.length + 8 + lengthOf(track) + lengthOfSaio + headOfSenc;
  const saio = box('saio', u32(0, 1, notesAt));
  return Buffer.concat([box('moof', mfhd, box('traf', ...track, saio, senc)), mdat]);
}
