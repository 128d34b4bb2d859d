import { readFileSync } from 'node:fs';
import type { Genre } from '../catalogue/genres';
import type { Art } from '../catalogue/model';
import { boxesIn, typeOf } from './boxes';
import words from './words.json';

/** Seconds in a segment. */
export const SEGMENT = 4;
/** Segments in a clip. Its last picture leads into its first one. */
export const ROUND = 5;

export type Clip = keyof typeof words;
export type Language = 'en' | 'de';

export const languages: Record<Language, { name: string; locale: string }> = {
  en: { name: 'English', locale: 'en-US' },
  de: { name: 'Deutsch', locale: 'de-DE' },
};

export const languageNames = Object.keys(languages) as Language[];

export const FRAMES_A_SECOND = 25;

interface Track {
  codec: string;
  /** Ticks in a second. */
  timescale: number;
  /** The most bits a second that any of its segments takes. */
  bandwidth: number;
}

const picture = (height: number, bandwidth: number) => ({
  codec: 'avc1.64001f',
  timescale: 12_800,
  width: (height * 16) / 9,
  height,
  bandwidth,
});

const sound = { codec: 'mp4a.40.2', timescale: 32_000, bandwidth: 50_000 };

export const pictureTracks = {
  '720': picture(720, 500_000),
  '432': picture(432, 300_000),
  '216': picture(216, 130_000),
};
export const soundTracks: Record<Language, Track> = { en: sound, de: sound };
const tracks = { ...pictureTracks, ...soundTracks } satisfies Record<string, Track>;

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

/** Where no clip has the sport, its place is less wrong than a football match. */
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

interface Shown {
  art: Art;
  /** Events have a sport, programmes a genre, and what is on demand has several. */
  sport?: Genre;
  genre?: Genre;
  genres?: Genre[];
}

/** Which clip stands for a title or a programme: that of its sport, else what its picture shows. */
export function clipFor({ art, sport, genre, genres = [] }: Shown): Clip {
  const [clip] = [sport, genre, ...genres].flatMap((name) => (name && clipForSport[name]) ?? []);
  return clip ?? clipForScene[art.scene];
}

export const clips = Object.keys(words) as Clip[];

/** What is said in a clip, in seconds from its beginning. */
export const wordsOf = (clip: Clip) => words[clip];

const fileOf = (clip: Clip, name: string) =>
  readFileSync(new URL(`./clips/${clip}/${name}`, import.meta.url));

function once<T>(read: (clip: Clip, name: string) => T) {
  const known = new Map<string, T>();
  return (clip: Clip, name: string | number = ''): T => {
    const key = `${clip}/${name}`;
    const value = known.get(key) ?? read(clip, String(name));
    known.set(key, value);
    return value;
  };
}

/** The picture at the beginning of a segment. */
export const stillOf = once((clip, place) => fileOf(clip, `${place}.jpg`));

/** A whole clip without its sound, as any browser plays it. */
export const silentClip = once((clip) => fileOf(clip, '432.mp4'));

const recordingOf = once((clip, track) => {
  const file = fileOf(clip, `${track}.mp4`);
  const opening: Buffer[] = [];
  const segments: Buffer[][] = [];
  for (const box of boxesIn(file)) {
    const type = typeOf(box);
    if (type === 'ftyp' || type === 'moov') opening.push(box);
    if (type === 'moof') segments.push([box]);
    if (type === 'mdat') segments.at(-1)?.push(box);
  }
  return {
    opening: Buffer.concat(opening),
    segments: segments.map((boxes) => Buffer.concat(boxes)),
  };
});

/** What a player reads before the first segment of a track; it is the same for all clips. */
export const openingOf = (track: TrackName) => recordingOf('coast', track).opening;

/**
 * A segment of a clip as segment `number` of something longer: only its number and the time at which
 * it starts are written anew, so the clip can go on for hours without a join.
 */
export function segmentOf(clip: Clip, track: TrackName, number: number): Buffer {
  const recorded = recordingOf(clip, track).segments[number % ROUND];
  if (!recorded) throw new Error(`The clip "${clip}" has no segment ${number % ROUND}`);
  const segment = Buffer.from(recorded);
  const versionAndFlags = 4;
  const counter = segment.indexOf('mfhd') + 4 + versionAndFlags;
  const startTime = segment.indexOf('tfdt') + 4 + versionAndFlags;
  segment.writeUInt32BE(number + 1, counter);
  segment.writeBigUInt64BE(BigInt(number * SEGMENT * tracks[track].timescale), startTime);
  return segment;
}
