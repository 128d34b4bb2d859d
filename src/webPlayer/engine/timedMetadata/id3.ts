import { type MessageData, toBytes } from './messageData';
import { SchemeIdUris } from './schemes';
import { startingAt, type TimedMetadataFrame, TimedMetadataTypes } from './types';

/** One entry of an ID3 tag, as browsers put it into cues too. */
export interface Id3Value {
  /** Such as "TXXX". */
  key: string;
  /** What it is about, where a key can occur more than once. */
  info?: string;
  data: string | ArrayBuffer | ArrayBufferView;
}

const HEADER = 10;

const latin = (bytes: Uint8Array) => new TextDecoder('latin1').decode(bytes);

/** The bytes of a number; those of a tag's sizes have only seven bits. */
const numberOf = (bytes: Uint8Array, base: 128 | 256) =>
  bytes.reduce((sum, byte) => sum * base + byte, 0);

const encodings = ['latin1', 'utf-16le', 'utf-16be', 'utf-8'];

/** The first byte says how the texts after it are written. */
function textsOf(content: Uint8Array): string[] {
  const [encoding = 0, mark] = content;
  const isTurned = encoding === 1 && mark === 0xfe;
  const label = isTurned ? 'utf-16be' : encodings[encoding];
  const text = new TextDecoder(label).decode(content.subarray(1));
  return text.replace(/\uFEFF/g, '').split('\0');
}

function readValue(key: string, content: Uint8Array<ArrayBuffer>): Id3Value {
  if (key.startsWith('T')) {
    const [first = '', second = ''] = textsOf(content);
    return key === 'TXXX' ? { key, info: first, data: second } : { key, data: first };
  }
  const end = key === 'PRIV' ? content.indexOf(0) : -1;
  const data = content.slice(end + 1);
  return end < 0 ? { key, data } : { key, info: latin(content.subarray(0, end)), data };
}

/** Whatever of a tag is whole. */
function readId3(tag: Uint8Array): Id3Value[] {
  if (latin(tag.subarray(0, 3)) !== 'ID3') throw new Error('The message has no ID3 data');
  const [version = 0, , flags = 0] = tag.subarray(3);
  const base = version > 3 ? 128 : 256;
  const end = Math.min(tag.length, HEADER + numberOf(tag.subarray(6, HEADER), 128));
  let at = HEADER;
  if (flags & 0x40) at += numberOf(tag.subarray(at, at + 4), base) + (version > 3 ? 0 : 4);
  const values: Id3Value[] = [];
  while (at + HEADER < end) {
    const key = latin(tag.subarray(at, at + 4));
    const start = at + HEADER;
    at = start + numberOf(tag.subarray(at + 4, at + 8), base);
    // Zeros fill the rest of some tags.
    if (!/^[A-Z\d]{4}$/.test(key) || at > end) break;
    values.push(readValue(key, tag.slice(start, at)));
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

/** The ID3 data of an event message. Some advertisers' messages are a text alone. */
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
