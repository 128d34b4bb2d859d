/*
 * Turns catalogue items and guide programmes into the records that the API sends to one viewer.
 * `recordOf` handles items: it builds the shared fields, takes the access level and plans from
 * `accessOf`, and adds the fields that `typeFieldsOf` picks by kind. Channels and the events that
 * play them both get their programmes from `nowAndNext`, so they agree on what is on. Time,
 * progress and favourites are looked up through the call for each record; only the episode map is
 * kept between calls.
 */
import { DEMO_REALM } from '../../config/environment';
import { seasons } from '../catalogue/catalogue';
import { genres } from '../catalogue/genres';
import { programmesBetween } from '../catalogue/guide';
import type { Channel, Fighter, Item, LiveEvent, Programme, Video } from '../catalogue/model';
import { guideTableOf } from '../catalogue/schedules';
import { type Translated, textFor, texts, unchanged } from '../catalogue/texts';
import { DAY } from '../core/clock';
import type { ViewerCall } from '../core/routes';
import { clipFor } from '../media/clips';
import { favouriteChannelsOf, favouritesOf, progressOf } from '../people/viewers';
import { accessOf, broadcastersOf, isTooMature } from './access';
import { allPlans, licenceRecordOf } from './licences';

/**
 * The parts of a request on which a record depends: the viewer, the viewer's language, the current time
 * and the URL of the service.
 */
export type Recipient = Pick<ViewerCall, 'world' | 'viewer' | 'origin' | 'headers'>;

/**
 * Part of each picture URL, and also the audience in the claims of `nobody` in `publicRecords.ts`.
 */
export const REALM = DEMO_REALM;

/**
 * Returns the URL of an image in its original size. To load another size, clients replace "original" in
 * the URL.
 */
export const pictureOf = (origin: string, path: string) =>
  `${origin}/images/prod/original/${REALM}/${path}`;

/**
 * `type` is required, so a branch of `typeFieldsOf` that forgets it doesn't compile.
 */
interface Fields {
  type: string;
  [name: string]: unknown;
}

/**
 * Throws a RangeError if the time isn't a valid date, such as NaN.
 */
const iso = (time: number) => new Date(time).toISOString();

/**
 * Built once when the module loads and keyed by video id, so that `videoRecord` needn't search the
 * seasons. The episode number is the position in the season: the entry at index 2 becomes episode
 * 3, and reordering `episodes` renumbers them.
 */
const episodeInformation = new Map(
  seasons.flatMap(({ id, title, number, episodes }) =>
    episodes.map((episode, index) => [
      episode.id,
      { season: id, seasonTitle: title, seasonNumber: number, episodeNumber: index + 1 },
    ]),
  ),
);

/**
 * Videos without progress, or outside a season, lack those fields altogether, because spreading
 * undefined adds nothing. The duration is in seconds: 90 minutes become 5400.
 */
function videoRecord(video: Video, call: Recipient) {
  const progress = progressOf(call).get(video.id);
  const episode = episodeInformation.get(video.id);
  return {
    type: 'VOD',
    duration: video.minutes * 60,
    favourite: favouritesOf(call).has(video.id),
    ...(progress && { watchProgress: progress.seconds, watchedAt: progress.watchedAt }),
    ...(episode && { episodeInformation: episode }),
    contentDownload: { permission: 'DISALLOWED' },
    genres: video.genres,
    rating: video.rating,
    releaseYear: video.year,
  };
}

/**
 * The times are sent as ISO strings, while `duration` is in milliseconds: half an hour gives
 * 1800000, where a video of that length has 1800.
 */
export function programmeRecord(programme: Programme, call: Recipient) {
  return {
    id: programme.id,
    startDate: iso(programme.start),
    endDate: iso(programme.end),
    duration: programme.end - programme.start,
    live: programme.isLive ? 'LIVE' : 'NOT_LIVE',
    programme: programme.title,
    episode: programme.episode,
    description: textFor(call, programme.description),
    genre: textFor(call, genres[programme.genre]),
    thumbnailUrl: pictureOf(call.origin, `programme/${programme.id}/wide.jpg`),
    ...(programme.vodId && { vodId: programme.vodId }),
  };
}

/**
 * The search begins at the current time, so callers take the first entry as the current programme
 * and the second as the next. The list is shorter if the coming 24 hours have fewer than two
 * programmes, so either can be undefined.
 */
function nowAndNext(channelId: number, call: Recipient) {
  const now = call.world.clock.now();
  return programmesBetween(channelId, now, now + DAY)
    .slice(0, 2)
    .map((programme) => programmeRecord(programme, call));
}

const logoOf = (channelId: number, { origin }: Recipient) =>
  pictureOf(origin, `channel/${channelId}/logo.png`);

function channelRecord(channel: Channel, call: Recipient) {
  return {
    type: 'EPG',
    channelId: channel.id,
    categoryId: channel.categoryId,
    channelNumber: channel.number,
    liveEventId: channel.eventId,
    logoUrl: logoOf(channel.id, call),
    favourite: favouriteChannelsOf(call).has(channel.id),
    programmes: nowAndNext(channel.id, call),
  };
}

/**
 * Only the id in the record has the prefix `fm`; the picture path uses the bare id. 12 wins, 3
 * losses and 1 draw give "12-3-1".
 */
const participantOf = ({ id, firstName, lastName, record }: Fighter, { origin }: Recipient) => ({
  fighterId: `fm${id}`,
  name: `${firstName} ${lastName}`,
  description: `${record.wins}-${record.losses}-${record.draws}`,
  thumbnailUrl: pictureOf(origin, `fighter/${id}/wide.jpg`),
});

/**
 * Returns the fields of the live event that plays a channel. The event never ends, so its times are
 * those of the current programme.
 */
function channelEventRecord(channelId: number, call: Recipient) {
  const [currentProgramme, nextProgramme] = nowAndNext(channelId, call);
  // `nowAndNext` has already formatted the times as ISO strings. Parsing turns them back into
  // numbers, the form that `eventRecord` uses for other events.
  return {
    live: true,
    startDate: Date.parse(currentProgramme?.startDate ?? ''),
    endDate: Date.parse(currentProgramme?.endDate ?? ''),
    favouriteChannel: favouriteChannelsOf(call).has(channelId),
    programmingInfo: {
      channelId,
      channelLogoUrl: logoOf(channelId, call),
      currentProgramme,
      nextProgramme,
    },
  };
}

/**
 * An event with its own channel is always live. Otherwise `onAir` counts, not `start`, and the end
 * is exclusive: with `onAir` 1000 and `end` 2000, the event is live at 1000 and 1999, but not at
 * 2000.
 */
function eventRecord(event: LiveEvent, call: Recipient) {
  const now = call.world.clock.now();
  return {
    type: 'LIVE',
    sport: event.sport,
    league: event.league,
    localBroadcasters: broadcastersOf(event).map(({ id, title, art }) => ({
      name: title,
      ...(art && { logo: pictureOf(call.origin, `broadcaster/${id}/logo.png`) }),
    })),
    ...(event.channelId
      ? channelEventRecord(event.channelId, call)
      : {
          live: event.onAir <= now && now < event.end,
          startDate: event.start,
          endDate: event.end,
          epgId: guideTableOf(event),
        }),
    subEvents: event.bouts?.map(({ id, title, red, blue }) => ({
      id,
      title,
      details: { participants: [participantOf(red, call), participantOf(blue, call)] },
    })),
  };
}

/**
 * There is no default branch, so under strict null checks a new kind of item doesn't compile until
 * it has a case here. The count of a playlist leaves out videos that are too mature, so it can
 * differ between viewers.
 */
function typeFieldsOf(item: Item, call: Recipient): Fields {
  switch (item.kind) {
    case 'video':
      return videoRecord(item, call);
    case 'event':
      return eventRecord(item, call);
    case 'channel':
      return channelRecord(item, call);
    case 'playlist':
      return {
        type: 'VOD_PLAYLIST',
        playlistType: 'BASIC',
        vodCount: item.videos.filter((one) => !isTooMature(one, call)).length,
      };
    case 'season':
      return { type: 'VOD_SEASON', seasonNumber: item.number, episodeCount: item.episodes.length };
    case 'series':
      return { type: 'VOD_SERIES', seasonCount: item.seasons.length };
    case 'link':
      return {
        type: 'SECTION_LINK',
        sectionName: item.section,
        // The card plays this clip in a loop, without sound, while it has the focus.
        videoUrl: `${call.origin}/media/clips/${clipFor(item)}.mp4`,
      };
  }
}

/**
 * Returns the title in all languages. Seasons and links to pages have translated titles; the names of
 * films, teams and channels aren't translated.
 */
export function titlesOf(item: Item): Translated {
  // A season has its translations in `name`. The title of a link is looked up by its section, so
  // each section that a link can name needs an entry in `texts`.
  if (item.kind === 'season') return item.name;
  return item.kind === 'link' ? texts[item.section] : unchanged(item.title);
}

/**
 * Returns a title in the format of the API. Some fields depend on the viewer, such as the access level.
 */
export function recordOf(item: Item, call: Recipient) {
  const picture = (name: string) => pictureOf(call.origin, `${item.kind}/${item.id}/${name}.jpg`);
  const { accessLevel, licenceIds } = accessOf(item, call);
  // The plans keep the order of `allPlans`, not that of `licenceIds`. Without `licenceIds`, no
  // plan matches and the list of purchases is empty.
  const unlocking = allPlans.filter(({ id }) => licenceIds?.includes(id));
  // The fields of the kind come last, so they would replace a shared field of the same name. If
  // you add a field that depends on the viewer, add its name to `personal` in `publicRecords.ts`
  // too; otherwise `publicRecordOf` keeps it, with the value computed for `nobody`.
  return {
    id: item.id,
    title: textFor(call, titlesOf(item)),
    description: textFor(call, item.description),
    thumbnailUrl: picture('wide'),
    posterUrl: picture('poster'),
    ...((item.kind === 'playlist' || item.kind === 'series') && {
      smallCoverUrl: picture('cover'),
      titleUrl: picture('wide'),
      coverUrl: picture('background'),
    }),
    accessLevel,
    ...(licenceIds && { licenceIds }),
    availablePurchases: unlocking.map((plan) => licenceRecordOf(plan, call)),
    ...typeFieldsOf(item, call),
  };
}
