/*
 * Serves the TV guide: channels with their programmes, the viewer's favourite channels, and the
 * events of an external table. A guide request is reduced to a time range and to channels that the
 * viewer may see, from which `programmesOf` makes records. Every range passes through
 * `createRange`, whether it comes from ISO times or from numbers, so the same limit holds for all
 * of them. The reading routes store nothing, while the two favourites routes change the collection
 * that `favouriteChannelsOf` returns for the viewer.
 */
import { channelById } from '../catalogue/catalogue';
import { programmesBetween } from '../catalogue/guide';
import type { Channel } from '../catalogue/model';
import { eventsInTable } from '../catalogue/schedules';
import { textFor } from '../catalogue/texts';
import { channels } from '../catalogue/titles';
import { validateFields } from '../core/body';
import { DAY, SECOND } from '../core/clock';
import { HttpError, requireFound } from '../core/http';
import { numberFrom, pageAfter } from '../core/paging';
import { forViewer, type ViewerCall } from '../core/routes';
import { favouriteChannelsOf } from '../people/viewers';
import { isVisibleTo } from '../records/access';
import { pictureOf, programmeRecord, recordOf } from '../records/records';

interface TimeRange {
  from: number;
  to: number;
}

const MAX_RANGE_MS = 31 * DAY;

function createRange(from: number, to: number): TimeRange {
  // The whole condition is negated so that NaN is rejected too, because comparisons with NaN are
  // false. Equal times pass, and so does a range of exactly 31 days.
  if (!(from <= to && to - from <= MAX_RANGE_MS)) {
    throw new HttpError(400, 'Request a time range of up to 31 days');
  }
  return { from, to };
}

/** Returns a time from the query, in milliseconds, or `fallback` if the query doesn't have it. */
function timeFrom({ query }: ViewerCall, name: string, fallback: number): number {
  const given = query.get(name);
  if (given === null) return fallback;
  // `Date.parse` alone would also accept a bare "2024", so the pattern first demands a full date
  // and a "T". Impossible dates are left to `Date.parse`: "2024-13-01T00:00Z" matches the pattern
  // but gives NaN.
  const time = /^\d{4}-\d\d-\d\dT/.test(given) ? Date.parse(given) : Number.NaN;
  if (Number.isNaN(time)) throw new HttpError(400, `"${name}" must be an ISO 8601 time`);
  return time;
}

function rangeFrom(call: ViewerCall): TimeRange {
  // The default end depends on the start that was requested, not on the current time. A request
  // with only "from" therefore gets the day after that time, even if it is weeks ahead.
  const from = timeFrom(call, 'from', call.world.clock.now());
  return createRange(from, timeFrom(call, 'to', from + DAY));
}

const visibleChannels = (call: ViewerCall) => channels.filter(isVisibleTo(call));

/**
 * Returns the channels whose ids are in the query. Clients send the ids as repeated parameters or
 * separated by commas, with or without "[]" after the parameter's name. Some put the id of the category
 * before the id of the channel, as in "3.12".
 */
function requestedChannels(call: ViewerCall, ...names: string[]): Channel[] {
  const { query } = call;
  // Values are split before prefixes are removed. The pattern is greedy, so it would otherwise cut
  // "3.12,3.14" down to "14" and lose the first channel.
  const ids = names
    .flatMap((name) => [...query.getAll(name), ...query.getAll(`${name}[]`)])
    .flatMap((value) => value.split(','))
    .map((id) => id.replace(/^.*\./, ''));
  // The result has the order of the visible channels, whatever the order of the ids. Repeated ids
  // have no effect, and unknown or hidden channels are left out without an error.
  return visibleChannels(call).filter(({ id }) => ids.includes(String(id)));
}

const programmesOf = ({ id }: Channel, { from, to }: TimeRange, call: ViewerCall) =>
  programmesBetween(id, from, to).map((programme) => programmeRecord(programme, call));

/**
 * The keys are numeric ids, which JavaScript objects list in ascending order, so the order of
 * `chosen` doesn't survive here.
 */
const programmesByChannel = (chosen: Channel[], range: TimeRange, call: ViewerCall) => ({
  channels: Object.fromEntries(
    chosen.map((channel) => [channel.id, programmesOf(channel, range, call)]),
  ),
});

function channelIdsIn(body: unknown): number[] {
  return validateFields(body, { channels: 'list' }).channels.map(
    (id) => requireFound(channelById(String(id)), 'channel').id,
  );
}

export const guideRoutes = [
  forViewer.get('/api/v4/epg', (call) => {
    const range = rangeFrom(call);
    // Named channels get a page size of `channels.length`, so all of them fit on one page.
    const { query } = call;
    // Ignore the cursor if the query names a channel. Clients that load more hours of a single channel
    // also send the cursor of the list of all channels.
    const { items, paging } = query.has('channel')
      ? pageAfter(requestedChannels(call, 'channel'), null, channels.length)
      : pageAfter(visibleChannels(call), query.get('lastSeen'), numberFrom(query, 'rpp', 25));
    return {
      channels: items.map((channel) => ({
        ...recordOf(channel, call),
        programmes: programmesOf(channel, range, call),
      })),
      pagingResponse: paging,
      programmePagingResponse: {
        from: new Date(range.from).toISOString(),
        to: new Date(range.to).toISOString(),
      },
    };
  }),

  forViewer.get('/api/v4/epg/content/programmes', (call) =>
    programmesByChannel(
      requestedChannels(call, 'channelId', 'categorisedChannelId'),
      rangeFrom(call),
      call,
    ),
  ),

  forViewer.get('/api/v4/epg/content/category/:id/channels', (call) => {
    // The parameter from the path is text, so the numeric id is converted before the comparison.
    const ofCategory = visibleChannels(call).filter(
      ({ categoryId }) => String(categoryId) === call.params.id,
    );
    // A category counts as found only if the viewer can see one of its channels. One whose
    // channels are all hidden gets the same answer as an unknown one.
    requireFound(ofCategory[0], 'category');
    return programmesByChannel(ofCategory, rangeFrom(call), call);
  }),

  forViewer.post('/api/v2/epg/favourite/channel/add', (call) => {
    // The ids are all looked up before the loop starts, so one unknown channel rejects the request
    // without adding the others.
    for (const id of channelIdsIn(call.body)) favouriteChannelsOf(call).add(id);
  }),

  forViewer.post('/api/v2/epg/favourite/channel/remove', (call) => {
    for (const id of channelIdsIn(call.body)) favouriteChannelsOf(call).delete(id);
  }),

  forViewer.get('/api/v3/external-table/epg', (call) => {
    const { query } = call;
    const now = call.world.clock.now();
    // This endpoint takes times as numbers of milliseconds, so the usual query values are far
    // larger than page sizes and need a high limit.
    const from = numberFrom(query, 'fromTs', now, Number.MAX_SAFE_INTEGER);
    const to = numberFrom(query, 'toTs', from + DAY, Number.MAX_SAFE_INTEGER);
    const range = createRange(from, to);
    const events = requireFound(
      eventsInTable(query.get('epgId') ?? '', range.from, range.to),
      'guide table',
    );
    // Hidden events are removed before paging, so they don't leave gaps in a page.
    const { items, paging } = pageAfter(
      events.filter(isVisibleTo(call)),
      query.get('lastSeen'),
      numberFrom(query, 'rpp', 100),
    );
    // Start times stay in milliseconds, but durations are in seconds: an event from 18:00 to 19:30
    // has a duration of 5400.
    return {
      epg: items.map((event) => ({
        videoID: event.id,
        startTime: event.start,
        duration: (event.end - event.start) / SECOND,
        title: event.title,
        description: textFor(call, event.description),
        location: event.league ?? event.sport,
        thumbnailImage: pictureOf(call.origin, `event/${event.id}/wide.jpg`),
      })),
      pagingResponse: paging,
    };
  }),
];
