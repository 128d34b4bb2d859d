/*
 * Serves the watchlists of the demo in versions 3 and 4 of the API. A map holds an array of lists
 * for each viewer id, filled when that viewer first needs it. A saved list is the same object in
 * several arrays, so changes by its owner show up for everyone who saved it, while each array
 * keeps its own order. Routes look a list up with `findListed`, `findShared` or `findOwned`,
 * depending on the access they need, and then read or change it. Titles in the answers have passed
 * through `filterVisible`.
 */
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
  /**
   * Decides who may change the list. It stays the same when others save the list.
   */
  ownerId: string;
  name: string;
  /**
   * In display order. `add` refuses duplicates, and `reorder` relies on that. Changes assign a new
   * array instead of modifying this one.
   */
  content: Item[];
}

/** The kinds of titles by the content types of the API, which has several names for the same kind. */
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

const createWatchlist = (ownerId: string, name: string, content: Item[] = []): Watchlist => ({
  id: randomUUID(),
  ownerId,
  name,
  content,
});

/** Id of the viewer who shares a watchlist with the adults of the demo accounts. */
const FRIEND = '5d0f1f0e-6f0b-4f5e-9a3c-2b1f5c7c9a41';

/** The watchlists that each viewer has created or saved, in the order in which clients display them. */
const watchlistsByOwner = memoizePerWorld(() => {
  const content = [...filmsWithTag('after-dark'), ...series.slice(0, 2), ...playlists.slice(0, 1)];
  return new Map([[FRIEND, [createWatchlist(FRIEND, 'Late nights with Mara', content)]]]);
});

/**
 * Returns the id under which the viewer's watchlists are stored: that of the selected profile or,
 * without a profile, that of the account.
 */
const ownerIn = ({ viewer }: ViewerCall) => viewer.pro?.id ?? viewer.sub;

/**
 * Returns the watchlists that a viewer has at the beginning. All accounts get one, because clients on
 * televisions can't create a watchlist.
 */
function createInitialWatchlists(call: ViewerCall): Watchlist[] {
  const { viewer } = call;
  if (viewer.gue) return [];
  const taste = tasteOf(viewer);
  const own = createWatchlist(
    ownerIn(call),
    textFor(call, texts.forTheWeekend),
    mixGenres(taste?.films ?? []).slice(0, 7),
  );
  // Copies the friend's array but not the lists in it, so a viewer who removes a list leaves the
  // friend's array alone. Children and viewers without a taste get just their own list.
  return taste && !isChild(viewer) ? [own, ...(watchlistsByOwner(call).get(FRIEND) ?? [])] : [own];
}

function watchlistsOf(call: ViewerCall): Watchlist[] {
  const listsByOwner = watchlistsByOwner(call);
  const lists = listsByOwner.get(ownerIn(call)) ?? createInitialWatchlists(call);
  // Without storing them, each call would create the initial lists again with new random ids, and
  // an id from one response would be unknown in the next request. Routes also add and remove lists
  // in the returned array, which has an effect only because it is the stored one.
  listsByOwner.set(ownerIn(call), lists);
  return lists;
}

/**
 * The same id under another kind is another title.
 */
const isSameTitle = (one: Item) => (other: Item) => one.kind === other.kind && one.id === other.id;
const isVideo = (item: Item) => item.kind === 'video';

const isOwn = (list: Watchlist, call: ViewerCall) => list.ownerId === ownerIn(call);

function findListed(id: string, call: ViewerCall): Watchlist {
  return requireFound(
    watchlistsOf(call).find((list) => list.id === id),
    'watchlist',
  );
}

/**
 * Returns the watchlist of any viewer. Viewers share a watchlist by passing on its id and that of its
 * owner, so everybody who knows both may read it.
 */
function findShared({ owner, id }: { owner: string; id: string }, call: ViewerCall): Watchlist {
  // An array also holds saved lists, so `ownerId` is compared as well: a list of A that B has
  // saved is found under A's id, but not under B's.
  return requireFound(
    watchlistsByOwner(call)
      .get(owner)
      ?.find((list) => list.id === id && list.ownerId === owner),
    'watchlist',
  );
}

function findOwned(id: string, call: ViewerCall): Watchlist {
  const list = findListed(id, call);
  if (!isOwn(list, call)) throw new HttpError(403, 'Only its owner may change a watchlist');
  return list;
}

/**
 * Hidden titles are dropped before the first four are taken, so they don't use up a thumbnail. The
 * whole list counts, even if the answer contains one page or only the videos.
 */
const summaryOf = (list: Watchlist, call: ViewerCall) => ({
  watchlistExternalId: list.id,
  name: list.name,
  ownership: isOwn(list, call) ? 'OWNED' : 'SHARED',
  ownerExternalId: list.ownerId,
  thumbnails: filterVisible(list.content, call)
    .slice(0, 4)
    .map((item) => recordOf(item, call).thumbnailUrl),
});

/**
 * `nameOf` gives the text by which a cursor refers to an entry, so it must differ between entries.
 * Lists use their id. Titles need their kind as well, as in "video 12".
 */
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

function readTitle(contentType: unknown, id: unknown): Item {
  // `Object.hasOwn` rejects names that every object inherits. "constructor" would otherwise yield
  // a function instead of a kind.
  const kind = Object.hasOwn(kinds, String(contentType)) ? kinds[String(contentType)] : undefined;
  if (!kind) throw new HttpError(400, 'Watchlists cannot contain this type of title');
  return requireFound(findTitle(kind, String(id)), 'title');
}

/**
 * Returns the titles to which a request refers. Videos can be given by their id alone, all other titles
 * need a type.
 */
function readTitles(body: unknown): Item[] {
  return validateFields(body, { content: 'list' }).content.map((entry) => {
    // A bare 12 is read as the video "12". `null` counts as an object here and goes on to the
    // validation of its fields.
    if (typeof entry !== 'object') return readTitle('VOD', entry);
    const { contentType, id } = validateFields(entry, { contentType: 'text', id: 'text' });
    return readTitle(contentType, id);
  });
}

function add(list: Watchlist, titles: Item[]) {
  const content = [...list.content, ...titles];
  // Catches repetitions within the request as well as titles listed before. If the list is [A] and
  // the request adds A, the second A has index 1 but is first found at 0. The new content is
  // assigned only after this check, so a refused request adds none of its titles.
  if (content.some((title, index) => content.findIndex(isSameTitle(title)) < index)) {
    throw new HttpError(409, 'The watchlist contains this title already', {
      watchlistExternalId: list.id,
    });
  }
  list.content = content;
}

function remove(list: Watchlist, title: Item) {
  const target = requireFound(list.content.find(isSameTitle(title)), 'title in this watchlist');
  list.content = list.content.filter((item) => item !== target);
}

/**
 * Moves titles to the beginning of a watchlist, in the given order. The other titles keep their order.
 */
function reorder(list: Watchlist, leading: Item[]) {
  const others = list.content.filter((item) => !leading.some(isSameTitle(item)));
  // In [A, B, C], the order [C, A] leaves [B], and 2 + 1 = 3 fits. An unlisted X gives 1 + 3 and a
  // repeated [A, A] gives 2 + 2, so both are refused.
  if (leading.length + others.length !== list.content.length) {
    throw new HttpError(400, '"content" must name titles of this watchlist, each once');
  }
  list.content = [...leading, ...others];
}

function readName(body: unknown): string {
  // Trimming comes first, so that blanks alone are no name and surrounding ones don't count
  // towards the limit.
  const name = validateFields(body, { name: 'text' }).name.trim();
  if (!name || name.length > 100) throw new HttpError(400, '"name" must have 1 to 100 characters');
  return name;
}

export const watchlistsRoutes = [
  forViewer.get('/api/v3/user/watchlist', (call) => {
    const { items, pagingInfo } = pageOf(watchlistsOf(call), call, ({ id }) => id);
    return { watchlists: items.map((list) => summaryOf(list, call)), pagingInfo };
  }),

  forViewer.post('/api/v3/user/watchlist', (call) => {
    const list = createWatchlist(ownerIn(call), readName(call.body));
    // A new list goes to the front, a saved one to the end.
    watchlistsOf(call).unshift(list);
    return { id: list.id };
  }),

  forViewer.put('/api/v3/user/watchlist/:id', (call) => {
    // The list is looked up before the name is read, so a missing or foreign list is reported even
    // if the name is invalid too.
    findOwned(call.params.id, call).name = readName(call.body);
  }),

  forViewer.delete('/api/v3/user/watchlist/:owner/:id', (call) => {
    const list = findShared(call.params, call);
    // When the owner deletes a list, it disappears for everybody who saved it. Anyone else removes
    // it just from their own array.
    const affected = isOwn(list, call)
      ? [...watchlistsByOwner(call).values()]
      : [watchlistsOf(call)];
    for (const lists of affected) {
      // Without the check, `indexOf` could return -1, and `splice(-1, 1)` would remove the last
      // list of a viewer who never had this one.
      if (lists.includes(list)) lists.splice(lists.indexOf(list), 1);
    }
  }),

  forViewer.post('/api/v3/user/watchlist/:owner/:id/save', (call) => {
    const list = findShared(call.params, call);
    const lists = watchlistsOf(call);
    // Saving a list twice, or saving one's own, changes nothing.
    if (!lists.includes(list)) lists.push(list);
  }),

  forViewer.get('/api/v3/user/watchlist/:owner/:id/adjacentTo/:video', (call) => {
    // Neighbours are sought among the visible videos, so a series between two videos doesn't
    // separate them.
    const { preceding, following } = neighboursOf(
      filterVisible(findShared(call.params, call).content, call).filter(isVideo),
      ({ id }) => String(id) === call.params.video,
      numberFrom(call.query, 'size', 5),
    );
    return {
      precedingVods: preceding.map((video) => recordOf(video, call)),
      followingVods: following.map((video) => recordOf(video, call)),
    };
  }),

  // Version 3 of the API returns the videos of a watchlist. Version 4 returns all its titles.
  forViewer.get('/api/v3/user/watchlist/:id', (call) =>
    videosOf(findListed(call.params.id, call), call),
  ),
  forViewer.get('/api/v3/user/watchlist/:id/:owner/', (call) =>
    videosOf(findShared(call.params, call), call),
  ),
  forViewer.post('/api/v3/user/watchlist/:id', (call) =>
    reorder(findOwned(call.params.id, call), readTitles(call.body)),
  ),
  forViewer.post('/api/v3/user/watchlist/:id/vods', (call) =>
    add(findOwned(call.params.id, call), readTitles(call.body)),
  ),
  forViewer.delete('/api/v3/user/watchlist/:id/vods/:video', (call) =>
    remove(findOwned(call.params.id, call), readTitle('VOD', call.params.video)),
  ),

  forViewer.get('/api/v4/user/watchlist/:id', (call) =>
    detailOf(findListed(call.params.id, call), call),
  ),
  forViewer.get('/api/v4/user/watchlist/:id/:owner/', (call) =>
    detailOf(findShared(call.params, call), call),
  ),
  forViewer.post('/api/v4/user/watchlist/:id', (call) =>
    reorder(findOwned(call.params.id, call), readTitles(call.body)),
  ),
  forViewer.post('/api/v4/user/watchlist/:id/content', (call) =>
    add(findOwned(call.params.id, call), readTitles(call.body)),
  ),
  forViewer.delete('/api/v4/user/watchlist/:id/content/:contentType/:contentId', (call) =>
    remove(
      findOwned(call.params.id, call),
      readTitle(call.params.contentType, call.params.contentId),
    ),
  ),
];
