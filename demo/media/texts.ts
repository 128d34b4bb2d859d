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

const webVtt = (cues: Cue[]) =>
  [
    'WEBVTT',
    ...cues.map(({ from, to, text }) => {
      const escaped = text.replace(/[&<>]/g, (sign) => escapes[sign] ?? sign);
      return `${clock(from)} --> ${clock(to)}\n${escaped}`;
    }),
    '',
  ].join('\n\n');

const segmentsOf = ({ first, end }: Stream) =>
  Array.from({ length: end - first }, (_, index) => first + index);

export function subtitles(stream: Stream, language: Language): string {
  const rounds = segmentsOf(stream).filter((segment) => segment % ROUND === 0);
  return webVtt(
    rounds.flatMap((segment) => {
      const start = segment * SEGMENT;
      return wordsOf(stream.clipAt(segment)).map(({ from, to, [language]: text }) => ({
        from: start + from,
        to: start + to,
        text,
      }));
    }),
  );
}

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
