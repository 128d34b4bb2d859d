/*
 * Turns transcripts, chapters and thumbnails into timed text. Callers get either WebVTT or TTML,
 * and both take the same cue list, with times in seconds from the start of the stream. For
 * subtitles, the cues come from the transcripts of the clips that the stream plays, shifted to
 * each clip's position and cut down to the requested segments. Nothing is kept between calls, so
 * each call computes its range anew.
 */
import type { Video } from '../catalogue/model';
import { chaptersOf } from './chapters';
import { type Language, SEGMENT_SECONDS, SEGMENTS_PER_CLIP, transcriptOf } from './clips';
import type { Stream } from './streams';

interface Cue {
  from: number;
  to: number;
  text: string;
}

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };

const twoDigits = (value: number) => String(value).padStart(2, '0');

/**
 * Hours aren't wrapped, while minutes and seconds are taken modulo 60. For example, 3725.5 seconds
 * give the parts 1, 2 and 5 and 500 thousandths, hence "01:02:05.500".
 */
function formatTime(seconds: number): string {
  const whole = Math.floor(seconds);
  const parts = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60, whole % 60];
  const thousandths = Math.round((seconds - whole) * 1000);
  return `${parts.map(twoDigits).join(':')}.${String(thousandths).padStart(3, '0')}`;
}

/**
 * All signs are replaced in a single pass, so the "&" of an inserted "&lt;" isn't escaped again.
 */
const escapeText = (text: string) => text.replace(/[&<>]/g, (sign) => escapes[sign] ?? sign);

/**
 * Blank lines separate the blocks, so header lines are joined with a single line break to stay in
 * the first block. Without cues, the result is just the header.
 */
const createWebVtt = (cues: Cue[], ...header: string[]) =>
  [
    ['WEBVTT', ...header].join('\n'),
    ...cues.map(
      ({ from, to, text }) => `${formatTime(from)} --> ${formatTime(to)}\n${escapeText(text)}`,
    ),
    '',
  ].join('\n\n');

const createTtml = (cues: Cue[], language: string) => `<?xml version="1.0" encoding="UTF-8"?>
<tt xmlns="http://www.w3.org/ns/ttml" xml:lang="${language}">
  <body>
    <div>${cues
      .map(
        ({ from, to, text }) => `
      <p begin="${formatTime(from)}" end="${formatTime(to)}">${escapeText(text)}</p>`,
      )
      .join('')}
    </div>
  </body>
</tt>
`;

/**
 * Counts from `first` up to but excluding `end`: 4 and 7 give 4, 5 and 6. Equal values give an
 * empty list.
 */
const segmentsOf = ({ first, end }: Pick<Stream, 'first' | 'end'>) =>
  Array.from({ length: end - first }, (_, index) => first + index);

/** Returns the subtitles of all segments from `first` up to `end`, which isn't included itself. */
function cuesOf({ first, end, clipAt }: Stream, language: Language): Cue[] {
  // Transcript times count from the start of a clip, so the search goes back to the segment where
  // the clip began. If a clip had 10 segments, a `first` of 23 would become 20.
  const clipStart = first - (first % SEGMENTS_PER_CLIP);
  // Keeps one segment per clip, as otherwise each transcript would be added repeatedly. The last
  // filter then drops cues that lie wholly outside the requested range.
  return segmentsOf({ first: clipStart, end })
    .filter((segment) => segment % SEGMENTS_PER_CLIP === 0)
    .flatMap((segment) =>
      transcriptOf(clipAt(segment)).map(({ from, to, [language]: text }) => ({
        from: segment * SEGMENT_SECONDS + from,
        to: segment * SEGMENT_SECONDS + to,
        text,
      })),
    )
    .filter(({ from, to }) => to > first * SEGMENT_SECONDS && from < end * SEGMENT_SECONDS);
}

export const createSubtitles = (stream: Stream, language: Language) =>
  createWebVtt(cuesOf(stream, language));

/**
 * Narrows the stream to one segment but keeps its `clipAt`. A cue that crosses a boundary appears
 * in both segments, each time with its full, uncut times.
 */
const cuesOfSegment = (segment: number, stream: Stream, language: Language) =>
  cuesOf({ ...stream, first: segment, end: segment + 1 }, language);

/**
 * Returns the subtitles of one segment in WebVTT. The additional header tells HLS players that the
 * times are the same as those of the video.
 */
export const createSubtitlesOfSegment = (segment: number, stream: Stream, language: Language) =>
  createWebVtt(
    cuesOfSegment(segment, stream, language),
    'X-TIMESTAMP-MAP=MPEGTS:0,LOCAL:00:00:00.000',
  );

export const createTtmlOfSegment = (segment: number, stream: Stream, language: Language) =>
  createTtml(cuesOfSegment(segment, stream, language), language);

/**
 * Each chapter lasts until the next one starts. The last has no successor, so it ends with the
 * video.
 */
export function createChapterTitles(video: Video): string {
  const chapters = chaptersOf(video);
  return createWebVtt(
    chapters.map(({ from, title }, index) => ({
      from,
      to: chapters[index + 1]?.from ?? video.minutes * 60,
      text: title,
    })),
  );
}

/** Returns a WebVTT file with the URL of a thumbnail for each segment. */
export function createThumbnailList(stream: Stream, root: string): string {
  // Image numbers restart with each clip, because the images belong to the clip and not to the
  // stream.
  return createWebVtt(
    segmentsOf(stream).map((segment) => ({
      from: segment * SEGMENT_SECONDS,
      to: (segment + 1) * SEGMENT_SECONDS,
      text: `${root}/${stream.clipAt(segment)}/${segment % SEGMENTS_PER_CLIP}.jpg`,
    })),
  );
}
