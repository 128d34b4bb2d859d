import type { Video } from '../catalogue/model';
import { chaptersOf } from './chapters';
import { type Language, ROUND, SEGMENT, wordsOf } from './clips';
import type { Stream } from './streams';

interface Cue {
  from: number;
  to: number;
  text: string;
}

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };

const twoDigits = (value: number) => String(value).padStart(2, '0');

function clock(seconds: number): string {
  const whole = Math.floor(seconds);
  const parts = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60, whole % 60];
  const thousandths = Math.round((seconds - whole) * 1000);
  return `${parts.map(twoDigits).join(':')}.${String(thousandths).padStart(3, '0')}`;
}

const escaped = (text: string) => text.replace(/[&<>]/g, (sign) => escapes[sign] ?? sign);

const webVtt = (cues: Cue[], ...header: string[]) =>
  [
    ['WEBVTT', ...header].join('\n'),
    ...cues.map(({ from, to, text }) => `${clock(from)} --> ${clock(to)}\n${escaped(text)}`),
    '',
  ].join('\n\n');

const ttml = (cues: Cue[], language: string) => `<?xml version="1.0" encoding="UTF-8"?>
<tt xmlns="http://www.w3.org/ns/ttml" xml:lang="${language}">
  <body>
    <div>${cues
      .map(
        ({ from, to, text }) => `
      <p begin="${clock(from)}" end="${clock(to)}">${escaped(text)}</p>`,
      )
      .join('')}
    </div>
  </body>
</tt>
`;

const segmentsOf = ({ first, end }: Pick<Stream, 'first' | 'end'>) =>
  Array.from({ length: end - first }, (_, index) => first + index);

/** What is said in a stream, from one of its segments up to another. */
function wordsIn({ first, end, clipAt }: Stream, language: Language): Cue[] {
  const firstRound = first - (first % ROUND);
  return segmentsOf({ first: firstRound, end })
    .filter((segment) => segment % ROUND === 0)
    .flatMap((segment) =>
      wordsOf(clipAt(segment)).map(({ from, to, [language]: text }) => ({
        from: segment * SEGMENT + from,
        to: segment * SEGMENT + to,
        text,
      })),
    )
    .filter(({ from, to }) => to > first * SEGMENT && from < end * SEGMENT);
}

export const subtitles = (stream: Stream, language: Language) => webVtt(wordsIn(stream, language));

const wordsOfSegment = (segment: number, stream: Stream, language: Language) =>
  wordsIn({ ...stream, first: segment, end: segment + 1 }, language);

/** The subtitles of one segment. HLS wants to be told that their time is that of the pictures. */
export const subtitlesIn = (segment: number, stream: Stream, language: Language) =>
  webVtt(wordsOfSegment(segment, stream, language), 'X-TIMESTAMP-MAP=MPEGTS:0,LOCAL:00:00:00.000');

export const ttmlIn = (segment: number, stream: Stream, language: Language) =>
  ttml(wordsOfSegment(segment, stream, language), language);

export function chapterTitles(video: Video): string {
  const chapters = chaptersOf(video);
  return webVtt(
    chapters.map(({ from, title }, index) => ({
      from,
      to: chapters[index + 1]?.from ?? video.minutes * 60,
      text: title,
    })),
  );
}

/** The address of a picture for every few seconds. */
export function stills(stream: Stream, root: string): string {
  return webVtt(
    segmentsOf(stream).map((segment) => ({
      from: segment * SEGMENT,
      to: (segment + 1) * SEGMENT,
      text: `${root}/${stream.clipAt(segment)}/${segment % ROUND}.jpg`,
    })),
  );
}
