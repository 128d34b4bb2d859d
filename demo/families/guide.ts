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

interface Span {
  from: number;
  to: number;
}

const LONGEST = 31 * DAY;

function spanOf(from: number, to: number): Span {
  if (!(from <= to && to - from <= LONGEST)) {
    throw new HttpError(400, 'The guide answers for a span of up to 31 days');
  }
  return { from, to };
}

/** An ISO 8601 time from the query. */
function timeFrom({ query }: ViewerCall, name: string, otherwise: number): number {
  const given = query.get(name);
  if (given === null) return otherwise;
  const time = /^\d{4}-\d\d-\d\dT/.test(given) ? Date.parse(given) : Number.NaN;
  if (Number.isNaN(time)) throw new HttpError(400, `"${name}" must be an ISO 8601 time`);
  return time;
}

function spanFrom(call: ViewerCall): Span {
  const from = timeFrom(call, 'from', call.world.clock.now());
  return spanOf(from, timeFrom(call, 'to', from + DAY));
}

const channelsFor = (call: ViewerCall) => channels.filter(isVisibleTo(call));

/**
 * The channels that the query names. Clients write the list as repeated names or as one text with
 * commas, with or without brackets behind the name, and some put the category before the channel.
 */
function channelsNamed(call: ViewerCall, ...names: string[]): Channel[] {
  const { query } = call;
  const ids = names
    .flatMap((name) => [...query.getAll(name), ...query.getAll(`${name}[]`)])
    .flatMap((value) => value.split(','))
    .map((id) => id.replace(/^.*\./, ''));
  return channelsFor(call).filter(({ id }) => ids.includes(String(id)));
}

const programmesOf = ({ id }: Channel, { from, to }: Span, call: ViewerCall) =>
  programmesBetween(id, from, to).map((programme) => programmeRecord(programme, call));

const programmesByChannel = (chosen: Channel[], span: Span, call: ViewerCall) => ({
  channels: Object.fromEntries(
    chosen.map((channel) => [channel.id, programmesOf(channel, span, call)]),
  ),
});

function channelsIn(body: unknown): number[] {
  return validateFields(body, { channels: 'list' }).channels.map(
    (id) => requireFound(channelById(String(id)), 'channel').id,
  );
}

export const guideRoutes = [
  forViewer.get('/api/v4/epg', (call) => {
    const span = spanFrom(call);
    const { query } = call;
    // A client that asks for other hours of one channel sends its cursor of all channels along.
    const { items, paging } = query.has('channel')
      ? pageAfter(channelsNamed(call, 'channel'), null, channels.length)
      : pageAfter(channelsFor(call), query.get('lastSeen'), numberFrom(query, 'rpp', 25));
    return {
      channels: items.map((channel) => ({
        ...recordOf(channel, call),
        programmes: programmesOf(channel, span, call),
      })),
      pagingResponse: paging,
      programmePagingResponse: {
        from: new Date(span.from).toISOString(),
        to: new Date(span.to).toISOString(),
      },
    };
  }),

  forViewer.get('/api/v4/epg/content/programmes', (call) =>
    programmesByChannel(
      channelsNamed(call, 'channelId', 'categorisedChannelId'),
      spanFrom(call),
      call,
    ),
  ),

  forViewer.get('/api/v4/epg/content/category/:id/channels', (call) => {
    const ofCategory = channelsFor(call).filter(
      ({ categoryId }) => String(categoryId) === call.params.id,
    );
    requireFound(ofCategory[0], 'category');
    return programmesByChannel(ofCategory, spanFrom(call), call);
  }),

  forViewer.post('/api/v2/epg/favourite/channel/add', (call) => {
    for (const id of channelsIn(call.body)) favouriteChannelsOf(call).add(id);
  }),

  forViewer.post('/api/v2/epg/favourite/channel/remove', (call) => {
    for (const id of channelsIn(call.body)) favouriteChannelsOf(call).delete(id);
  }),

  forViewer.get('/api/v3/external-table/epg', (call) => {
    const { query } = call;
    const now = call.world.clock.now();
    const from = numberFrom(query, 'fromTs', now, Number.MAX_SAFE_INTEGER);
    const to = numberFrom(query, 'toTs', from + DAY, Number.MAX_SAFE_INTEGER);
    const span = spanOf(from, to);
    const events = requireFound(
      eventsInTable(query.get('epgId') ?? '', span.from, span.to),
      'guide table',
    );
    const { items, paging } = pageAfter(
      events.filter(isVisibleTo(call)),
      query.get('lastSeen'),
      numberFrom(query, 'rpp', 100),
    );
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
