/*
 * Turns catalogue items into the plain objects that the content API sends. `recordOf` writes the
 * fields that all kinds share and then adds those of the item's kind, for which videos, events and
 * channels have their own builders. Channels and events also embed programmes from the guide.
 * Times are compared with the clock of the caller's world, and favourites and progress are looked
 * up for the caller.
 */
import { programmesBetween } from './catalogue/guide';
import type { Channel, Item, LiveEvent, Programme, Video } from './catalogue/model';
import type { Call } from './core/routes';
import type { Claims } from './core/tokens';
import { favouriteChannelsOf, favouritesOf, progressOf } from './viewers';

type Asking = Pick<Call<unknown, Claims>, 'world' | 'viewer' | 'origin'>;

export const REALM = 'ktx.corvane';

/** The address of a picture in its original size; clients ask for another by rewriting "original". */
export const pictureOf = (origin: string, path: string) =>
  `${origin}/images/prod/original/${REALM}/${path}`;

/**
 * Expects milliseconds since the epoch; `toISOString` throws a RangeError if the time is not a
 * valid date.
 */
const iso = (time: number) => new Date(time).toISOString();

/** What unlocks a title: nothing for most, a plan for some. */
const accessOf = (licenceId: number | undefined) =>
  licenceId ? { accessLevel: 'DENIED', licenceIds: [licenceId] } : { accessLevel: 'GRANTED' };

/**
 * The duration is in seconds, so a video of 90 minutes gets 5400. Without stored progress, both
 * watch fields are missing rather than zero.
 */
function videoRecord(video: Video, asking: Asking) {
  const progress = progressOf(asking).get(video.id);
  return {
    type: 'VOD',
    duration: video.minutes * 60,
    favourite: favouritesOf(asking).has(video.id),
    ...(progress && { watchProgress: progress.seconds, watchedAt: progress.watchedAt }),
    ...accessOf(video.licenceId),
    contentDownload: { permission: 'DISALLOWED' },
    genres: video.genres,
    rating: video.rating,
    releaseYear: video.year,
  };
}

/**
 * Unlike a video's, the duration is in milliseconds: half an hour gives 1800000. The end is
 * exclusive, so when one programme ends exactly as the next starts, only the next is `LIVE`.
 */
export function programmeRecord(programme: Programme, { world, origin }: Asking) {
  const now = world.clock.now();
  return {
    id: programme.id,
    startDate: iso(programme.start),
    endDate: iso(programme.end),
    duration: programme.end - programme.start,
    live: programme.start <= now && now < programme.end ? 'LIVE' : 'NOT_LIVE',
    programme: programme.title,
    episode: programme.episode,
    description: programme.description,
    genre: programme.genre,
    thumbnailUrl: pictureOf(origin, `programme/${programme.id}/wide.svg`),
    ...(programme.vodId && { vodId: programme.vodId }),
  };
}

/**
 * Looks 12 hours ahead and keeps at most two programmes. The result can be shorter or empty, so
 * callers must not rely on both entries.
 */
function nowAndNext(channelId: number, asking: Asking) {
  const now = asking.world.clock.now();
  return programmesBetween(channelId, now, now + 12 * 3_600_000)
    .slice(0, 2)
    .map((programme) => programmeRecord(programme, asking));
}

function channelRecord(channel: Channel, asking: Asking) {
  return {
    type: 'EPG',
    channelId: channel.id,
    categoryId: channel.categoryId,
    channelNumber: channel.number,
    liveEventId: channel.eventId,
    logoUrl: pictureOf(asking.origin, `channel/${channel.id}/logo.svg`),
    favourite: favouriteChannelsOf(asking).has(channel.id),
    programmes: nowAndNext(channel.id, asking),
    accessLevel: 'GRANTED',
  };
}

/**
 * Here `live` is a boolean and the dates are the raw numbers of the event, whereas programme
 * records use strings for all three.
 */
function eventRecord(event: LiveEvent, asking: Asking) {
  const now = asking.world.clock.now();
  // Both stay undefined for an event without a channel, and `programmingInfo` is then left out
  // below.
  const [currentProgramme, nextProgramme] = event.channelId
    ? nowAndNext(event.channelId, asking)
    : [];
  return {
    type: 'LIVE',
    live: event.start <= now && now < event.end,
    startDate: event.start,
    endDate: event.end,
    sport: event.sport,
    ...accessOf(event.licenceId),
    ...(event.channelId && {
      programmingInfo: { channelId: event.channelId, currentProgramme, nextProgramme },
    }),
  };
}

/**
 * There is no default case: with strict type checks, a new kind of item fails to compile until it
 * is handled here.
 */
function ownFieldsOf(item: Item, asking: Asking): Record<string, unknown> {
  switch (item.kind) {
    case 'video':
      return videoRecord(item, asking);
    case 'event':
      return eventRecord(item, asking);
    case 'channel':
      return channelRecord(item, asking);
    case 'playlist':
      return {
        type: 'VOD_PLAYLIST',
        playlistType: 'BASIC',
        vodCount: item.videos.length,
        accessLevel: 'GRANTED',
      };
    case 'season':
      return {
        type: 'VOD_SEASON',
        seasonNumber: item.number,
        episodeCount: item.episodes.length,
        accessLevel: 'GRANTED',
      };
    case 'series':
      return { type: 'VOD_SERIES', seasonCount: item.seasons.length, accessLevel: 'GRANTED' };
    case 'link':
      return { type: 'SECTION_LINK', sectionName: item.section, accessLevel: 'GRANTED' };
  }
}

/** A title as the content API sends it to this viewer. */
export function recordOf(item: Item, asking: Asking) {
  // The item's kind and id form the picture's path, for example `video/1001/poster.svg`. The
  // kind's own fields are spread last, so they would win over a shared field of the same name.
  const picture = (name: string) => pictureOf(asking.origin, `${item.kind}/${item.id}/${name}.svg`);
  return {
    id: item.id,
    title: item.title,
    description: item.description,
    thumbnailUrl: picture('wide'),
    posterUrl: picture('poster'),
    ...(item.kind !== 'video' && { coverUrl: picture('wide'), smallCoverUrl: picture('wide') }),
    ...ownFieldsOf(item, asking),
  };
}
