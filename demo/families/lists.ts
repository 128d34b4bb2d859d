/*
 * Serves lists of videos and events in two ways. Lists that belong to the viewer go through
 * `viewerPage`, which uses a cursor and adds licences, while public lists go through `publicPage`,
 * which uses page numbers. Both turn titles into records for the viewer, and the callers then give
 * the list the name that the endpoint's clients expect.
 */
import { videoById } from '../catalogue/catalogue';
import { eventsStarting, liveEventsAt } from '../catalogue/events';
import type { Item, LiveEvent, Video } from '../catalogue/model';
import { films } from '../catalogue/titles';
import { DAY, HOUR } from '../core/clock';
import { requireFound } from '../core/http';
import { numberedPage } from '../core/paging';
import { forViewer, type ViewerCall } from '../core/routes';
import { favouritesOf, favouriteVideosOf, watchedVideosOf } from '../people/viewers';
import { licencesIn } from '../records/licences';
import { recordOf } from '../records/records';
import { filterVisible, visiblePage } from '../records/visibility';

/** Returns a page of a list that belongs to the viewer, with the plans that unlock its titles. */
function viewerPage(all: Video[], call: ViewerCall) {
  const { items, paging } = visiblePage(all, call);
  const videos = items.map((video) => recordOf(video, call));
  // Licences are collected from the records of this page only, not from the whole list.
  return { videos, licences: licencesIn(videos, call), paging };
}

function publicPage(all: Item[], call: ViewerCall) {
  // Hidden titles are removed first, so the totals and the borders of pages count only what the
  // viewer can see.
  const { items, ...page } = numberedPage(filterVisible(all, call), call.query);
  return { records: items.map((item) => recordOf(item, call)), page };
}

function eventPage(all: LiveEvent[], call: ViewerCall) {
  const { records, page } = publicPage(all, call);
  return { events: records, ...page };
}

/**
 * Unknown videos are rejected before favourites change. The id comes from the catalogue, so
 * favourites contain its number and not the text from the path.
 */
const requestedVideoId = ({ params }: ViewerCall<{ id: string }>) =>
  requireFound(videoById(params.id), 'video').id;

/**
 * Returns the events that are live or start within 6 hours. Leaves out channels, which are always live.
 */
function popularEvents(call: ViewerCall) {
  const now = call.world.clock.now();
  const live = liveEventsAt(now).filter(({ channelId }) => !channelId);
  // The search starts one millisecond after `now`, because an event that starts exactly now is
  // already live and would be listed twice.
  return eventPage([...live, ...eventsStarting(now + 1, now + 6 * HOUR)], call);
}

/**
 * Gives films an order that looks random but never changes, so page numbers stay valid between
 * requests. The ids 1, 2 and 3 have the ranks 856, 703 and 550, which reverses them. Ids that
 * differ by a multiple of 1009 share a rank and keep their order from the catalogue.
 */
const rankOf = ({ id }: Video) => (id * 7919) % 1009;
/**
 * Sorting makes a copy, because other modules use `films` in its own order.
 */
const ranking = films.toSorted((one, other) => rankOf(one) - rankOf(other));

function popularVideos(call: ViewerCall) {
  const { records, page } = publicPage(ranking, call);
  return { vods: records, ...page };
}

export const listsRoutes = [
  forViewer.get('/api/v4/favourite/vods', (call) => {
    const { videos, ...page } = viewerPage(favouriteVideosOf(call), call);
    return { content: videos, ...page };
  }),

  forViewer.put('/api/v2/favourite/vods/:id', (call) => {
    const id = requestedVideoId(call);
    favouritesOf(call).add(id);
    return { id, favourite: true };
  }),

  forViewer.delete('/api/v2/favourite/vods/:id', (call) => {
    const id = requestedVideoId(call);
    favouritesOf(call).delete(id);
    return { id, favourite: false };
  }),

  forViewer.get('/api/v4/customer/history/vod', (call) => {
    const { videos, ...page } = viewerPage(watchedVideosOf(call), call);
    return { vods: videos, ...page };
  }),

  forViewer.get('/api/v2/event/live', (call) =>
    eventPage(liveEventsAt(call.world.clock.now()), call),
  ),

  forViewer.get('/api/v2/event/upcoming', (call) => {
    const now = call.world.clock.now();
    return eventPage(eventsStarting(now + 1, now + 7 * DAY), call);
  }),

  forViewer.get('/api/v2/popular', (call) => ({
    popularEvents: popularEvents(call),
    popularVods: popularVideos(call),
  })),
  forViewer.get('/api/v2/popular/events', popularEvents),
  forViewer.get('/api/v2/popular/vods', popularVideos),
];
