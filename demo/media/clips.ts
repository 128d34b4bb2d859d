import { readFileSync } from 'node:fs';
import type { Genre } from '../catalogue/genres';
import type { Art } from '../catalogue/model';
import { boxTypeOf, parseBoxes } from './boxes';
import words from './words.json';

export const SEGMENT_SECONDS = 4;
/**
 * Number of segments in a clip. Clips can be repeated without a visible cut, because their last frame
 * leads into the first one.
 */
export const SEGMENTS_PER_CLIP = 5;

export type Clip = keyof typeof words;
export type Language = 'en' | 'de';

export const languages: Record<Language, { name: string; locale: string }> = {
  en: { name: 'English', locale: 'en-US' },
  de: { name: 'Deutsch', locale: 'de-DE' },
};

export const languageNames = Object.keys(languages) as Language[];

export const FRAMES_PER_SECOND = 25;

interface Track {
  codec: string;
  /** Number of time units per second in the files of the track. */
  timescale: number;
  /** Highest bit rate of the track's segments, in bit/s. */
  bandwidth: number;
}

const createVideoTrack = (height: number, bandwidth: number) => ({
  codec: 'avc1.64001f',
  timescale: 12_800,
  width: (height * 16) / 9,
  height,
  bandwidth,
});

const audioTrack = { codec: 'mp4a.40.2', timescale: 32_000, bandwidth: 50_000 };

export const videoTracks = {
  '720': createVideoTrack(720, 500_000),
  '432': createVideoTrack(432, 300_000),
  '216': createVideoTrack(216, 130_000),
};
export const audioTracks: Record<Language, Track> = { en: audioTrack, de: audioTrack };
const tracks = { ...videoTracks, ...audioTracks } satisfies Record<string, Track>;

export type TrackName = keyof typeof tracks;

export const trackNames = Object.keys(tracks) as TrackName[];

const clipForScene: Record<Art['scene'], Clip> = {
  sea: 'coast',
  desert: 'coast',
  village: 'coast',
  city: 'city',
  road: 'city',
  clouds: 'mountains',
  space: 'city',
  stage: 'city',
  kitchen: 'city',
  studio: 'city',
  glassworks: 'city',
  mountains: 'mountains',
  forest: 'mountains',
  arena: 'stadium',
};

/**
 * The clips for sports. A sport that no clip shows has the clip of a suitable place. Otherwise viewers
 * would see a football match.
 */
const clipForSport: Partial<Record<Genre, Clip>> = {
  'Combat sports': 'ring',
  'Mixed martial arts': 'ring',
  Basketball: 'city',
  Cycling: 'mountains',
  Motorsport: 'city',
  'Table tennis': 'city',
  Tennis: 'coast',
  'Track cycling': 'city',
};

interface ClipCriteria {
  art: Art;
  /** Live events have a sport, programmes have one genre, and videos have several. */
  sport?: Genre;
  genre?: Genre;
  genres?: Genre[];
}

/**
 * Returns the clip that is played for a title or programme. It depends on the sport or genre, otherwise
 * on the scene in the artwork.
 */
export function clipFor({ art, sport, genre, genres = [] }: ClipCriteria): Clip {
  const [clip] = [sport, genre, ...genres].flatMap((name) => (name && clipForSport[name]) ?? []);
  return clip ?? clipForScene[art.scene];
}

export const clips = Object.keys(words) as Clip[];

/** Returns the sentences that are spoken in a clip. Their times are in seconds from its start. */
export const transcriptOf = (clip: Clip) => words[clip];

const readClipFile = (clip: Clip, name: string) =>
  readFileSync(new URL(`./clips/${clip}/${name}`, import.meta.url));

function memoize<T>(read: (clip: Clip, name: string) => T) {
  const cache = new Map<string, T>();
  return (clip: Clip, name: string | number = ''): T => {
    const key = `${clip}/${name}`;
    const value = cache.get(key) ?? read(clip, String(name));
    cache.set(key, value);
    return value;
  };
}

/** Returns the first frame of a clip's segment, as a JPEG image. */
export const thumbnailOf = memoize((clip, place) => readClipFile(clip, `${place}.jpg`));

/** Returns a whole clip without sound, as an MP4 file. */
export const silentVideoOf = memoize((clip) => readClipFile(clip, '432.mp4'));

const parseTrackFile = memoize((clip, track) => {
  const file = readClipFile(clip, `${track}.mp4`);
  const initSegment: Buffer[] = [];
  const segments: Buffer[][] = [];
  for (const box of parseBoxes(file)) {
    const type = boxTypeOf(box);
    if (type === 'ftyp' || type === 'moov') initSegment.push(box);
    if (type === 'moof') segments.push([box]);
    if (type === 'mdat') segments.at(-1)?.push(box);
  }
  return {
    initSegment: Buffer.concat(initSegment),
    segments: segments.map((boxes) => Buffer.concat(boxes)),
  };
});

/** Returns the initialisation segment of a track, which is the same for all clips. */
export const initSegmentOf = (track: TrackName) => parseTrackFile('coast', track).initSegment;

/**
 * Returns a segment of a clip for a stream that repeats the clip for hours. Only the number and the
 * start time of the recorded segment are changed: `number` counts from the start of the stream.
 */
export function segmentOf(clip: Clip, track: TrackName, number: number): Buffer {
  const recorded = parseTrackFile(clip, track).segments[number % SEGMENTS_PER_CLIP];
  if (!recorded) throw new Error(`The clip "${clip}" has no segment ${number % SEGMENTS_PER_CLIP}`);
  const segment = Buffer.from(recorded);
  const versionAndFlags = 4;
  const counter = segment.indexOf('mfhd') + 4 + versionAndFlags;
  const startTime = segment.indexOf('tfdt') + 4 + versionAndFlags;
  segment.writeUInt32BE(number + 1, counter);
  segment.writeBigUInt64BE(BigInt(number * SEGMENT_SECONDS * tracks[track].timescale), startTime);
  return segment;
}
