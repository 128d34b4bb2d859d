import { videoById } from '../catalogue/catalogue';
import { eventById } from '../catalogue/events';
import { programmesBetween } from '../catalogue/guide';
import type { LiveEvent, Video } from '../catalogue/model';
import { DAY, MINUTE, SECOND } from '../core/clock';
import { requireFound } from '../core/http';
import type { World } from '../core/world';
import { chaptersOf } from './chapters';
import { type Clip, clipFor, SEGMENT_SECONDS, type TrackName } from './clips';
import { type Key, keysOf } from './keys';

/** A stream of a video or live event. Its segments are numbered from its start. */
export interface Stream {
  /** Number of the oldest segment to which players can seek. */
  first: number;
  /** Number of the latest segment, plus 1. */
  end: number;
  /**
   * Number of the first segment of each part. Videos have a part for each chapter, live streams have
   * only one.
   */
  partStarts: number[];
  /** Whether the stream is complete, so that no more segments will follow. */
  hasEnded: boolean;
  /** Start of a live stream, as a timestamp. Not set for videos on demand. */
  startedAt?: number;
  /** Whether a live stream never removes a segment, so that viewers can always seek to its beginning. */
  keepsAllSegments?: boolean;
  isAudioOnly?: boolean;
  /** Whether the DASH stream has its subtitles in TTML, as with some services, instead of WebVTT. */
  hasTtml?: boolean;
  /** Returns the encryption key of a track. Not set if the stream isn't encrypted. */
  keyOf?: (track: TrackName) => Key;
  clipAt: (segment: number) => Clip;
}

/**
 * Whether the stream is live, or was live before it ended. The subtitles of such a stream are divided
 * into segments, because a single file couldn't contain them while the stream continues.
 */
export const isLive = ({ startedAt }: Stream) => startedAt !== undefined;

export const timeOf = ({ startedAt = 0 }: Stream, segment: number) =>
  new Date(startedAt + segment * SEGMENT_SECONDS * SECOND).toISOString();

function createVideoStream(video: Video, world: World): Stream {
  const chapters = chaptersOf(video);
  return {
    first: 0,
    end: (video.minutes * 60) / SEGMENT_SECONDS,
    partStarts: chapters.map(({ from }) => from / SEGMENT_SECONDS),
    hasEnded: true,
    isAudioOnly: video.delivery === 'sound',
    keyOf: video.delivery === 'encrypted' ? keysOf(`vod/${video.id}`, world) : undefined,
    clipAt: (segment) =>
      chapters.findLast(({ from }) => from <= segment * SEGMENT_SECONDS)?.clip ?? clipFor(video),
  };
}

/**
 * Returns the clip that a live stream plays at this time. For a channel, it depends on the current
 * programme.
 */
function clipOnAir(event: LiveEvent, time: number): Clip {
  const { channelId } = event;
  const [programme] = channelId ? programmesBetween(channelId, time, time + 1) : [];
  const recording = programme?.vodId ? videoById(programme.vodId) : undefined;
  return clipFor(recording ?? programme ?? event);
}

function createLiveStream(event: LiveEvent, { clock }: World, window: number): Stream {
  const now = clock.now();
  const segmentAt = (time: number) => Math.floor((time - event.start) / (SEGMENT_SECONDS * SECOND));
  const end = segmentAt(Math.min(now, event.end));
  return {
    first: Math.max(end - window / (SEGMENT_SECONDS * SECOND), 0),
    end,
    partStarts: [0],
    hasEnded: now >= event.end,
    startedAt: event.start,
    keepsAllSegments: event.end - event.start <= window,
    clipAt: (segment) => clipOnAir(event, event.start + segment * SEGMENT_SECONDS * SECOND),
  };
}

/**
 * Functions that create a stream from a title's id, by kind. "dvr" is a live stream in which viewers
 * can seek back by a day, as far as the guide reaches.
 */
const kinds: Record<string, (id: string, world: World) => Stream> = {
  vod: (id, world) => createVideoStream(requireFound(videoById(id), 'video'), world),
  live: (id, world) => ({
    ...createLiveStream(requireFound(eventById(id), 'event'), world, 2 * MINUTE),
    hasTtml: true,
  }),
  dvr: (id, world) => createLiveStream(requireFound(eventById(id), 'event'), world, DAY),
};

export function streamOf(kind: string, id: string, world: World): Stream {
  return requireFound(Object.hasOwn(kinds, kind) ? kinds[kind] : undefined, 'kind of stream')(
    id,
    world,
  );
}
