import { randomUUID } from 'node:crypto';
import { findTitle } from '../catalogue/catalogue';
import { filmsWithTag, mixGenres } from '../catalogue/films/films';
import type { Item } from '../catalogue/model';
import { textFor, texts } from '../catalogue/texts';
import { playlists, series } from '../catalogue/titles';
import { validateFields } from '../core/body';
import { HttpError, requireFound } from '../core/http';
import { numberFrom, pageAfter } from '../core/paging';
import { forViewer, type ViewerCall } from '../core/routes';
import { memoizePerWorld } from '../core/world';
import { tasteOf } from '../people/tastes';
import { isChild } from '../records/access';
import { neighboursOf } from '../records/neighbours';
import { recordOf } from '../records/records';
import { filterVisible, pageSizeFrom } from '../records/visibility';

interface Watchlist {
  id: string;
  ownerId: string;
  name: string;
  content: Item[];
}

/** The API's content types and the kinds of title that they stand for. */
const kinds: Record<string, Item['kind']> = {
  VOD: 'video',
  VOD_VIDEO: 'video',
  SEASON_VOD: 'video',
  LIVE: 'event',
  LIVE_EVENT: 'event',
  PLAYLIST: 'playlist',
  VOD_PLAYLIST: 'playlist',
  VOD_SEASON: 'season',
  SERIES: 'series',
  VOD_SERIES: 'series',
};

const watchlistOf = (ownerId: string, name: string, content: Item[] = []): Watchlist => ({
  id: randomUUID(),
  ownerId,
  name,
  content,
});

/** The one who shares a watchlist with the adults of the first households. */
const FRIEND = '5d0f1f0e-6f0b-4f5e-9a3c-2b1f5c7c9a41';

/** By owner: the watchlists that somebody owns or saved, in the order in which they are listed. */
const shelvesIn = memoizePerWorld(() => {
  const content = [...filmsWithTag('after-dark'), ...series.slice(0, 2), ...playlists.slice(0, 1)];
  return new Map([[FRIEND, [watchlistOf(FRIEND, 'Late nights with Mara', content)]]]);
});

/** Each profile has watchlists of its own. */
const ownerIn = ({ viewer }: ViewerCall) => viewer.pro?.id ?? viewer.sub;

/** Televisions cannot make a watchlist: whoever has an account begins with an empty one. */
function firstShelf(call: ViewerCall): Watchlist[] {
  const { viewer } = call;
  if (viewer.gue) return [];
  const taste = tasteOf(viewer);
  const own = watchlistOf(
    ownerIn(call),
    textFor(call, texts.forTheWeekend),
    mixGenres(taste?.films ?? []).slice(0, 7),
  );
  return taste && !isChild(viewer) ? [own, ...(shelvesIn(call).get(FRIEND) ?? [])] : [own];
}

function shelfOf(call: ViewerCall): Watchlist[] {
  const shelves = shelvesIn(call);
  const shelf = shelves.get(ownerIn(call)) ?? firstShelf(call);
  shelves.set(ownerIn(call), shelf);
  return shelf;
}

const isSame = (one: Item) => (other: Item) => one.kind === other.kind && one.id === other.id;
const isVideo = (item: Item) => item.kind === 'video';

const isOwn = (list: Watchlist, call: ViewerCall) => list.ownerId === ownerIn(call);

function listed(id: string, call: ViewerCall): Watchlist {
  return requireFound(
    shelfOf(call).find((list) => list.id === id),
    'watchlist',
  );
}

/** Whoever knows the owner and the id of a watchlist may read it: that is how one is shared. */
function shared({ owner, id }: { owner: string; id: string }, call: ViewerCall): Watchlist {
  return requireFound(
    shelvesIn(call)
      .get(owner)
      ?.find((list) => list.id === id && list.ownerId === owner),
    'watchlist',
  );
}

function owned(id: string, call: ViewerCall): Watchlist {
  const list = listed(id, call);
  if (!isOwn(list, call)) throw new HttpError(403, 'Only its owner may change a watchlist');
  return list;
}

const summaryOf = (list: Watchlist, call: ViewerCall) => ({
  watchlistExternalId: list.id,
  name: list.name,
  ownership: isOwn(list, call) ? 'OWNED' : 'SHARED',
  ownerExternalId: list.ownerId,
  thumbnails: filterVisible(list.content, call)
    .slice(0, 4)
    .map((item) => recordOf(item, call).thumbnailUrl),
});

function pageOf<T>(all: readonly T[], { query }: ViewerCall, nameOf: (entry: T) => string) {
  const size = pageSizeFrom(query, 'rpp', 25);
  const { items, paging } = pageAfter(all, query.get('lastSeen'), size, nameOf);
  return { items, pagingInfo: paging };
}

function detailOf(list: Watchlist, call: ViewerCall, content = list.content) {
  const { items, pagingInfo } = pageOf(
    filterVisible(content, call),
    call,
    ({ kind, id }) => `${kind} ${id}`,
  );
  const records = items.map((item) => recordOf(item, call));
  return { ...summaryOf(list, call), content: records, pagingInfo };
}

const videosOf = (list: Watchlist, call: ViewerCall) =>
  detailOf(list, call, list.content.filter(isVideo));

function titleCalled(contentType: unknown, id: unknown): Item {
  const kind = Object.hasOwn(kinds, String(contentType)) ? kinds[String(contentType)] : undefined;
  if (!kind) throw new HttpError(400, 'A watchlist takes no content of this type');
  return requireFound(findTitle(kind, String(id)), 'title');
}

/** The titles that a body names: videos by their ids alone, anything else with its type. */
function titlesIn(body: unknown): Item[] {
  return validateFields(body, { content: 'list' }).content.map((entry) => {
    if (typeof entry !== 'object') return titleCalled('VOD', entry);
    const { contentType, id } = validateFields(entry, { contentType: 'text', id: 'text' });
    return titleCalled(contentType, id);
  });
}

function add(list: Watchlist, titles: Item[]) {
  const content = [...list.content, ...titles];
  if (content.some((title, index) => content.findIndex(isSame(title)) < index)) {
    throw new HttpError(409, 'The watchlist holds this title already', {
      watchlistExternalId: list.id,
    });
  }
  list.content = content;
}

function remove(list: Watchlist, title: Item) {
  const held = requireFound(list.content.find(isSame(title)), 'title in this watchlist');
  list.content = list.content.filter((item) => item !== held);
}

/** Puts the given titles first, in their order; those after them keep theirs. */
function reorder(list: Watchlist, first: Item[]) {
  const others = list.content.filter((item) => !first.some(isSame(item)));
  if (first.length + others.length !== list.content.length) {
    throw new HttpError(400, '"content" must name titles of this watchlist, each once');
  }
  list.content = [...first, ...others];
}

function nameIn(body: unknown): string {
  const name = validateFields(body, { name: 'text' }).name.trim();
  if (!name || name.length > 100) throw new HttpError(400, '"name" must have 1 to 100 characters');
  return name;
}

export const watchlistsRoutes = [
  forViewer.get('/api/v3/user/watchlist', (call) => {
    const { items, pagingInfo } = pageOf(shelfOf(call), call, ({ id }) => id);
    return { watchlists: items.map((list) => summaryOf(list, call)), pagingInfo };
  }),

  forViewer.post('/api/v3/user/watchlist', (call) => {
    const list = watchlistOf(ownerIn(call), nameIn(call.body));
    shelfOf(call).unshift(list);
    return { id: list.id };
  }),

  forViewer.put('/api/v3/user/watchlist/:id', (call) => {
    owned(call.params.id, call).name = nameIn(call.body);
  }),

  forViewer.delete('/api/v3/user/watchlist/:owner/:id', (call) => {
    const list = shared(call.params, call);
    const shelves = isOwn(list, call) ? [...shelvesIn(call).values()] : [shelfOf(call)];
    for (const shelf of shelves) {
      if (shelf.includes(list)) shelf.splice(shelf.indexOf(list), 1);
    }
  }),

  forViewer.post('/api/v3/user/watchlist/:owner/:id/save', (call) => {
    const list = shared(call.params, call);
    const shelf = shelfOf(call);
    if (!shelf.includes(list)) shelf.push(list);
  }),

  forViewer.get('/api/v3/user/watchlist/:owner/:id/adjacentTo/:video', (call) => {
    const { preceding, following } = neighboursOf(
      filterVisible(shared(call.params, call).content, call).filter(isVideo),
      ({ id }) => String(id) === call.params.video,
      numberFrom(call.query, 'size', 5),
    );
    return {
      precedingVods: preceding.map((video) => recordOf(video, call)),
      followingVods: following.map((video) => recordOf(video, call)),
    };
  }),

  // Version 3 knows a watchlist's videos, version 4 its content of any type.
  forViewer.get('/api/v3/user/watchlist/:id', (call) =>
    videosOf(listed(call.params.id, call), call),
  ),
  forViewer.get('/api/v3/user/watchlist/:id/:owner/', (call) =>
    videosOf(shared(call.params, call), call),
  ),
  forViewer.post('/api/v3/user/watchlist/:id', (call) =>
    reorder(owned(call.params.id, call), titlesIn(call.body)),
  ),
  forViewer.post('/api/v3/user/watchlist/:id/vods', (call) =>
    add(owned(call.params.id, call), titlesIn(call.body)),
  ),
  forViewer.delete('/api/v3/user/watchlist/:id/vods/:video', (call) =>
    remove(owned(call.params.id, call), titleCalled('VOD', call.params.video)),
  ),

  forViewer.get('/api/v4/user/watchlist/:id', (call) =>
    detailOf(listed(call.params.id, call), call),
  ),
  forViewer.get('/api/v4/user/watchlist/:id/:owner/', (call) =>
    detailOf(shared(call.params, call), call),
  ),
  forViewer.post('/api/v4/user/watchlist/:id', (call) =>
    reorder(owned(call.params.id, call), titlesIn(call.body)),
  ),
  forViewer.post('/api/v4/user/watchlist/:id/content', (call) =>
    add(owned(call.params.id, call), titlesIn(call.body)),
  ),
  forViewer.delete('/api/v4/user/watchlist/:id/content/:contentType/:contentId', (call) =>
    remove(
      owned(call.params.id, call),
      titleCalled(call.params.contentType, call.params.contentId),
    ),
  ),
];
