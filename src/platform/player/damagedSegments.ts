import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import type { Engine } from './engine';

/**
 * Number of bytes at the start of a response that are enough to recognise text, such as an error page.
 * Video and audio data contains bytes that don't occur in text.
 */
const SAMPLE_BYTES = 16;

const isText = (byte: number) =>
  (byte >= 0x20 && byte < 0x7f) || '\t\r\n'.includes(String.fromCharCode(byte));

/** Types of MP4 boxes with which a segment can begin. */
const firstBoxes = ['emsg', 'free', 'ftyp', 'moof', 'prft', 'sidx', 'styp'];

const bytesOf = (data: ArrayBuffer | ArrayBufferView) =>
  ArrayBuffer.isView(data)
    ? new Uint8Array(data.buffer, data.byteOffset, data.byteLength)
    : new Uint8Array(data);

const isMp4 = (bytes: Uint8Array) =>
  firstBoxes.includes(String.fromCharCode(...bytes.subarray(4, 8)));

/**
 * Whether a segment is damaged: an error page in place of data, or an MP4 file that was cut off.
 * Encrypted segments and those of other formats count as intact.
 */
export function isDamaged(bytes: Uint8Array): boolean {
  if (!isMp4(bytes)) return bytes.subarray(0, SAMPLE_BYTES).every(isText);
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  let offset = 0;
  while (offset + 8 <= view.byteLength) {
    const size = view.getUint32(offset);
    // Treat the segment as intact if the size field of a box is below 8. Such a value isn't a size: 0,
    // for example, means "up to the end of the file".
    if (size < 8) return false;
    offset += size;
  }
  return offset !== view.byteLength;
}

/**
 * Rejects damaged segments before they reach the device's decoder, which would otherwise drop all
 * loaded data. The engine then requests the segment in another quality.
 */
export function rejectDamagedSegments(
  engine: Engine,
  onDamage: (segment: shaka.media.SegmentReference) => void,
) {
  /**
   * Types of streams ("video" or "audio") that consist of MP4 files. In these streams, a segment in any
   * other format is damaged.
   */
  const mp4Streams = new Set<string>();

  engine.addEventListener('loading', () => mp4Streams.clear());
  engine.getNetworkingEngine()?.registerResponseFilter((_, { data }, { segment, stream } = {}) => {
    if (!segment || !stream || stream.type === 'text') return;
    const bytes = bytesOf(data);
    if (!isDamaged(bytes) && (isMp4(bytes) || !mp4Streams.has(stream.type))) {
      if (isMp4(bytes)) mp4Streams.add(stream.type);
      return;
    }
    onDamage(segment);
    throw new Error('A segment is damaged');
  });
}
