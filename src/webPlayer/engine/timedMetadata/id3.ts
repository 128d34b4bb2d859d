import { type MessageData, toBytes } from './messageData';
import { SchemeIdUris } from './schemes';
import { startingAt, type TimedMetadataFrame, TimedMetadataTypes } from './types';

/** An entry of an ID3 tag. Browsers use the same format in cues. */
export interface Id3Value {
  /** Type of the ID3 entry, such as "TXXX". */
  key: string;
  /** Description or owner of the ID3 entry. Distinguishes entries with the same key. */
  info?: string;
  data: string | ArrayBuffer | ArrayBufferView;
}

const HEADER_LENGTH = 10;

const decodeLatin1 = (bytes: Uint8Array) => new TextDecoder('latin1').decode(bytes);

/**
 * Converts bytes to a number. The base is 128 for sizes in ID3 tags, which use only seven bits of each
 * byte.
 */
const bytesToNumber = (bytes: Uint8Array, base: 128 | 256) =>
  bytes.reduce((sum, byte) => sum * base + byte, 0);

const encodings = ['latin1', 'utf-16le', 'utf-16be', 'utf-8'];

/** Decodes the texts of an ID3 entry. The first byte states their encoding. */
function decodeTexts(content: Uint8Array): string[] {
  const [encoding = 0, byteOrderMark] = content;
  const isBigEndian = encoding === 1 && byteOrderMark === 0xfe;
  const label = isBigEndian ? 'utf-16be' : encodings[encoding];
  const text = new TextDecoder(label).decode(content.subarray(1));
  return text.replace(/\uFEFF/g, '').split('\0');
}

function readValue(key: string, content: Uint8Array<ArrayBuffer>): Id3Value {
  if (key.startsWith('T')) {
    const [first = '', second = ''] = decodeTexts(content);
    return key === 'TXXX' ? { key, info: first, data: second } : { key, data: first };
  }
  const end = key === 'PRIV' ? content.indexOf(0) : -1;
  const data = content.slice(end + 1);
  return end < 0 ? { key, data } : { key, info: decodeLatin1(content.subarray(0, end)), data };
}

/** Returns the entries of an ID3 tag. An incomplete entry at the end is left out. */
function readId3(tag: Uint8Array): Id3Value[] {
  if (decodeLatin1(tag.subarray(0, 3)) !== 'ID3') throw new Error('The message has no ID3 data');
  const [version = 0, , flags = 0] = tag.subarray(3);
  const base = version > 3 ? 128 : 256;
  const end = Math.min(
    tag.length,
    HEADER_LENGTH + bytesToNumber(tag.subarray(6, HEADER_LENGTH), 128),
  );
  let offset = HEADER_LENGTH;
  if (flags & 0x40)
    offset += bytesToNumber(tag.subarray(offset, offset + 4), base) + (version > 3 ? 0 : 4);
  const values: Id3Value[] = [];
  while (offset + HEADER_LENGTH < end) {
    const key = decodeLatin1(tag.subarray(offset, offset + 4));
    const start = offset + HEADER_LENGTH;
    offset = start + bytesToNumber(tag.subarray(offset + 4, offset + 8), base);
    // Stop at the zeros that fill the end of some tags, and at an incomplete entry.
    if (!/^[A-Z\d]{4}$/.test(key) || offset > end) break;
    values.push(readValue(key, tag.slice(start, offset)));
  }
  return values;
}

export function id3Frame({ key, info, data }: Id3Value, startTime: number): TimedMetadataFrame {
  return {
    frameType: TimedMetadataTypes.ID3,
    id: key,
    ...startingAt(startTime),
    ...(typeof data !== 'string' && { messageData: toBytes(data) }),
    customAttributes: { info, data },
  };
}

/**
 * Returns the ID3 entries in an event message. Google's messages are plain text, which is returned as
 * one entry.
 */
export function extractId3FramesBySchemeId(
  messageData: MessageData,
  startTime: number,
  schemeIdUri: string,
): TimedMetadataFrame[] {
  const bytes = toBytes(messageData);
  if (!bytes) return [];
  const values =
    schemeIdUri === SchemeIdUris.GOOGLE_DAI
      ? [{ key: 'TXXX', data: new TextDecoder().decode(bytes) }]
      : readId3(bytes);
  return values.map((value) => id3Frame(value, startTime));
}
