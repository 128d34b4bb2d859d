/*
 * Builds the MP4 boxes that carry TTML subtitles: one constant initialisation segment, and a media
 * segment for each document. Both use the same time scale, which players need to place the
 * segments correctly.
 */
import { box, u32 } from './boxes';
import { SEGMENT_SECONDS } from './clips';

/**
 * Time scale of the track. Durations and start times in the boxes are counted in these units.
 */
const UNITS_PER_SECOND = 1000;

const identityMatrix = [0x10000, 0, 0, 0, 0x10000, 0, 0, 0, 0x40000000];
const nullTerminated = (value: string) => Buffer.from(`${value}\0`);

const format = box(
  'stpp',
  Buffer.from([0, 0, 0, 0, 0, 0, 0, 1]),
  nullTerminated('http://www.w3.org/ns/ttml'),
  nullTerminated(''),
  nullTerminated(''),
);
/**
 * The sample tables are empty because the samples come in the later segments, each described by
 * its own "moof" box.
 */
const noSamples = [
  box('stts', u32(0, 0)),
  box('stsc', u32(0, 0)),
  box('stsz', u32(0, 0, 0)),
  box('stco', u32(0, 0)),
];
const media = box(
  'mdia',
  box('mdhd', u32(0, 0, 0, UNITS_PER_SECOND, 0, 0x55c40000)),
  box('hdlr', u32(0, 0), Buffer.from('subt'), u32(0, 0, 0), nullTerminated('')),
  box(
    'minf',
    box('sthd', u32(0)),
    box('dinf', box('dref', u32(0, 1), box('url ', u32(1)))),
    box('stbl', box('stsd', u32(0, 1), format), ...noSamples),
  ),
);

/** The initialisation segment of a track with TTML subtitles. */
export const ttmlInitSegment = Buffer.concat([
  box('ftyp', Buffer.from('iso6'), u32(0), Buffer.from('iso6dash')),
  box(
    'moov',
    box(
      'mvhd',
      u32(0, 0, 0, UNITS_PER_SECOND, 0, 0x10000, 0, 0, 0, ...identityMatrix, 0, 0, 0, 0, 0, 0, 2),
    ),
    box('trak', box('tkhd', u32(3, 0, 0, 1, 0, 0, 0, 0, 0, 0, ...identityMatrix, 0, 0)), media),
    box('mvex', box('trex', u32(0, 1, 1, 0, 0, 0))),
  ),
]);

/** Returns an MP4 segment that contains a TTML document, the way many services send subtitles. */
export function createTtmlSegment(number: number, document: string): Buffer {
  // The whole document is one sample that lasts for the entire segment.
  const sample = Buffer.from(document);
  const length = SEGMENT_SECONDS * UNITS_PER_SECOND;
  const start = number * length;
  // The box has to state where the sample starts, counted from the box's own beginning, which
  // depends on its own length. It is therefore built twice: first with 0 to measure it, then with
  // the real position. The length stays the same, since the position is a fixed-width number.
  const createMoof = (sampleAt: number) =>
    box(
      'moof',
      box('mfhd', u32(0, number + 1)),
      box(
        'traf',
        box('tfhd', u32(0x20000, 1)),
        box('tfdt', u32(0x1000000, start / 2 ** 32, start)),
        box('trun', u32(0x301, 1, sampleAt, length, sample.length)),
      ),
    );
  // The size and type of the "mdat" box, 4 bytes each, precede the sample.
  const mdatHeaderLength = 8;
  return Buffer.concat([createMoof(createMoof(0).length + mdatHeaderLength), box('mdat', sample)]);
}
