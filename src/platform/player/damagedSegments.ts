import type { Engine } from './engine';
import type { Range } from './range';

/** Attempts to load a segment, usually in several qualities, after which it is left out. */
const MAX_ATTEMPTS = 3;

/** How many bytes show whether an answer is a text. Sound and pictures have other bytes among them. */
const SAMPLE_LENGTH = 16;

const isPrintable = (byte: number) => byte >= 0x20 && byte < 0x7f;

/** The boxes that an MP4 segment can begin with. */
const firstBoxes = ['emsg', 'free', 'ftyp', 'moof', 'prft', 'sidx', 'styp'];

const bytesOf = (data: ArrayBuffer | ArrayBufferView) =>
  ArrayBuffer.isView(data)
    ? new Uint8Array(data.buffer, data.byteOffset, data.byteLength)
    : new Uint8Array(data);

const isMp4 = (bytes: Uint8Array) =>
  firstBoxes.includes(String.fromCharCode(...bytes.subarray(4, 8)));

/**
 * Returns whether a segment is damaged: the page of a server in trouble, or an MP4 file without its end.
 * Segments of other formats and encrypted ones count as whole.
 */
export function isDamaged(bytes: Uint8Array): boolean {
  if (!isMp4(bytes)) return bytes.subarray(0, SAMPLE_LENGTH).every(isPrintable);
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  let offset = 0;
  while (offset + 8 <= view.byteLength) {
    const size = view.getUint32(offset);
    // Boxes of 4 GB and boxes up to the end of the file.
    if (size < 8) return false;
    offset += size;
  }
  return offset !== view.byteLength;
}

/**
 * Keeps damaged segments from the device's decoder, which would lose all that is loaded. The engine requests
 * such a segment in its other qualities; if that doesn't help either, a film goes on without it.
 */
export function leaveOutDamaged(engine: Engine) {
  const pictures = new Map<number, Range>();
  const attempts = new Map<number, number>();
  /** Kinds of streams whose segments are MP4 files. */
  const mp4Streams = new Set<string>();

  engine.addEventListener('loading', () => {
    pictures.clear();
    attempts.clear();
    mp4Streams.clear();
  });
  engine.getNetworkingEngine()?.registerResponseFilter((_, { data }, { segment, stream } = {}) => {
    if (!segment || !stream || stream.type === 'text') return;
    const start = segment.getStartTime();
    const end = segment.getEndTime();
    if (stream.type === 'video') pictures.set(start, { start, end });
    const bytes = bytesOf(data);
    if (!isDamaged(bytes) && (isMp4(bytes) || !mp4Streams.has(stream.type))) {
      if (isMp4(bytes)) mp4Streams.add(stream.type);
      return;
    }
    const count = (attempts.get(start) ?? 0) + 1;
    attempts.set(start, count);
    // The engine only leaves out whole segments of the picture, also where the sound is damaged.
    const middle = (start + end) / 2;
    const picture = [...pictures.values()].find(
      ({ start, end }) => start <= middle && middle < end,
    );
    if (count >= MAX_ATTEMPTS && picture) engine.addSkipRange(picture.start, picture.end);
    throw new Error('A segment is damaged');
  });
}
