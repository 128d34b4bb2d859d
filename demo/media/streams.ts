import { videoById } from '../catalogue/catalogue';
import { eventById } from '../catalogue/events';
import { programmesBetween } from '../catalogue/guide';
import type { LiveEvent, Video } from '../catalogue/model';
import { DAY, MINUTE, SECOND } from '../core/clock';
import { requireFound } from '../core/http';
import type { World } from '../core/world';
import { chaptersOf } from './chapters';
import { type Clip, clipFor, SEGMENT, type TrackName } from './clips';
import { type Key, keysOf } from './keys';

/** Something to watch, in segments that are numbered from its beginning. */
export interface Stream {
  /** The oldest segment that a player may go back to. */
  first: number;
  /** The number after the latest segment. */
  end: number;
  /** The segments that its parts begin with. */
  parts: number[];
  /** No more segments will follow. */
  isOver: boolean;
  /** When it began, for what is sent live. */
  startedAt?: number;
  /** There is nothing to see. */
  isSoundAlone?: boolean;
  /** Its subtitles are packed as TTML in DASH, as some services have them; else as WebVTT. */
  hasTtml?: boolean;
  /** The key of each track, for what is encrypted. */
  keyOf?: (track: TrackName) => Key;
  clipAt: (segment: number) => Clip;
}

/** What is sent at a certain time carries its subtitles itself: no file could hold them all. */
export const isLive = ({ startedAt }: Stream) => startedAt !== undefined;

export const timeOf = ({ startedAt = 0 }: Stream, segment: number) =>
  new Date(startedAt + segment * SEGMENT * SECOND).toISOString();

function filmStream(video: Video, world: World): Stream {
  const chapters = chaptersOf(video);
  return {
    first: 0,
    end: (video.minutes * 60) / SEGMENT,
    parts: chapters.map(({ from }) => from / SEGMENT),
    isOver: true,
    isSoundAlone: video.delivery === 'sound',
    keyOf: video.delivery === 'encrypted' ? keysOf(`vod/${video.id}`, world) : undefined,
    clipAt: (segment) =>
      chapters.findLast(({ from }) => from <= segment * SEGMENT)?.clip ?? clipFor(video),
  };
}

/** A channel shows the clip that suits its programme. */
function clipOnAir(event: LiveEvent, time: number): Clip {
  const { channelId } = event;
  const [programme] = channelId ? programmesBetween(channelId, time, time + 1) : [];
  const recording = programme?.vodId ? videoById(programme.vodId) : undefined;
  return clipFor(recording ?? programme ?? event);
}

function liveStream(event: LiveEvent, { clock }: World, window: number): Stream {
  const now = clock.now();
  const segmentAt = (time: number) => Math.floor((time - event.start) / (SEGMENT * SECOND));
  const end = segmentAt(Math.min(now, event.end));
  return {
    first: Math.max(end - window / (SEGMENT * SECOND), 0),
    end,
    parts: [0],
    isOver: now >= event.end,
    startedAt: event.start,
    clipAt: (segment) => clipOnAir(event, event.start + segment * SEGMENT * SECOND),
  };
}

/** The kinds of stream. "dvr" is a live stream that can be rewound as far as the guide goes back. */
const kinds: Record<string, (id: string, world: World) => Stream> = {
  vod: (id, world) => filmStream(requireFound(videoById(id), 'video'), world),
  live: (id, world) => ({
    ...liveStream(requireFound(eventById(id), 'event'), world, 2 * MINUTE),
    hasTtml: true,
  }),
  dvr: (id, world) => liveStream(requireFound(eventById(id), 'event'), world, DAY),
};

export function streamOf(kind: string, id: string, world: World): Stream {
  return requireFound(Object.hasOwn(kinds, kind) ? kinds[kind] : undefined, 'kind of stream')(
    id,
    world,
  );
}
