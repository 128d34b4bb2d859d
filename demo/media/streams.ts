import { videoById } from '../catalogue/catalogue';
import { eventById } from '../catalogue/events';
import { programmesBetween } from '../catalogue/guide';
import type { LiveEvent, Video } from '../catalogue/model';
import { found } from '../core/answer';
import { HOUR, MINUTE, SECOND } from '../core/clock';
import { chaptersOf } from './chapters';
import { type Clip, clipFor, SEGMENT } from './clips';

/** Something to watch, in segments that are numbered from its beginning. */
export interface Stream {
  /** The oldest segment that a player may go back to. */
  first: number;
  /** The number after the latest segment. */
  end: number;
  /** No more segments will follow. */
  isOver: boolean;
  /** When it began, for what is sent live. */
  startedAt?: number;
  clipAt: (segment: number) => Clip;
}

/** What is sent at a certain time carries its subtitles itself: no file could hold them all. */
export const isLive = ({ startedAt }: Stream) => startedAt !== undefined;

export const timeOf = ({ startedAt = 0 }: Stream, segment: number) =>
  new Date(startedAt + segment * SEGMENT * SECOND).toISOString();

function filmStream(video: Video): Stream {
  const chapters = chaptersOf(video);
  return {
    first: 0,
    end: (video.minutes * 60) / SEGMENT,
    isOver: true,
    clipAt: (segment) =>
      chapters.findLast(({ from }) => from <= segment * SEGMENT)?.clip ?? clipFor[video.art.scene],
  };
}

/** A channel shows the clip that suits its programme. */
function clipOnAir({ art, channelId }: LiveEvent, time: number): Clip {
  const [programme] = channelId ? programmesBetween(channelId, time, time + 1) : [];
  return clipFor[(programme?.art ?? art).scene];
}

function liveStream(event: LiveEvent, now: number, window: number): Stream {
  const segmentAt = (time: number) => Math.floor((time - event.start) / (SEGMENT * SECOND));
  const end = segmentAt(Math.min(now, event.end));
  return {
    first: Math.max(end - window / (SEGMENT * SECOND), 0),
    end,
    isOver: now >= event.end,
    startedAt: event.start,
    clipAt: (segment) => clipOnAir(event, event.start + segment * SEGMENT * SECOND),
  };
}

/** What can be streamed; "dvr" is live with hours to go back to. */
const kinds: Record<string, (id: string, now: number) => Stream> = {
  vod: (id) => filmStream(found(videoById(id), 'video')),
  live: (id, now) => liveStream(found(eventById(id), 'event'), now, 2 * MINUTE),
  dvr: (id, now) => liveStream(found(eventById(id), 'event'), now, 12 * HOUR),
};

export function streamOf(kind: string, id: string, now: number): Stream {
  return found(Object.hasOwn(kinds, kind) ? kinds[kind] : undefined, 'kind of stream')(id, now);
}
