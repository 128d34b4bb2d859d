import { isEqual } from '../../../foundation/values';
import type { Licence, LicenceV4 } from '../core/licences';
import { isContentV4, transformV4Content } from '../core/licences';
import { union } from '../core/lists';
import type { PagingInfo } from '../core/paging';
import { withoutInvalidFields } from '../core/withoutInvalidFields';
import type { SectionAnswer } from './actions';
import { withContents, withSection } from './changes';
import { sectionInitialState } from './initialState';
import type {
  BucketShortcut,
  ContentBucket,
  ContentItem,
  ContentState,
  SectionState,
} from './model';
import {
  normalizeData,
  transformFavouritesToBuckets,
  transformHistoryToBuckets,
  transformPlaylistInfoToBuckets,
} from './normalise';
import { BucketType, ContentSection } from './vocabulary';

type Answer = SectionAnswer & { section: string; paginatedBucketId?: string };

/**
 * Returns the rows of a response. The responses for playlists, the history and the favourites contain
 * no rows, so one row is created for their items. A section of the service can also be named "history"
 * or "favourite": its response contains rows.
 */
export function bucketsOf(answer: Answer) {
  const { section, playlist, buckets } = answer;
  if (section === ContentSection.PLAYLIST && playlist) {
    return transformPlaylistInfoToBuckets(playlist);
  }
  if (buckets) return buckets;
  if (section === ContentSection.HISTORY) return transformHistoryToBuckets(answer);
  if (section === ContentSection.FAVOURITE) return transformFavouritesToBuckets(answer);
  return undefined;
}

/**
 * Sorts rows in the order of `shortcuts`, which are links to rows of the section. Rows without a
 * shortcut follow at the end.
 */
function sortByShortcuts(shortcuts: BucketShortcut[], bucketIds: string[]): string[] {
  const known = new Set(bucketIds);
  const first = shortcuts.map(({ exid }) => String(exid)).filter((id) => known.has(id));
  return union(first, bucketIds);
}

/**
 * Adds the plans that unlock an item. If the response contains only the ids of the plans, the plans of
 * the stored item are used.
 */
function withPurchases(
  item: ContentItem,
  licences: LicenceV4[] | undefined,
  held: ContentItem | undefined,
): ContentItem {
  const transformed: ContentItem = transformV4Content(item, licences);
  if (licences || !isContentV4(item)) return transformed;
  const ids = (item.licenceIds ?? []) as Licence['id'][];
  return {
    ...transformed,
    availablePurchases: held?.availablePurchases ?? ids.map((id) => ({ id })),
  };
}

const appendPage = (held: ContentBucket, more: ContentBucket): ContentBucket => ({
  ...more,
  missing: held.missing,
  isFetchingNext: false,
  contentList: union(held.contentList, more.contentList),
});

interface LoadedList {
  keys: string[];
  paging?: PagingInfo;
}

/**
 * Merges the reloaded first page of a list with the items that are already stored. Keeps the items of
 * later pages if they still follow the first page, so that viewers who scrolled there don't lose their
 * place.
 */
function mergeFirstPage(held: LoadedList, first: LoadedList): LoadedList {
  const last = first.keys.findLastIndex((key) => held.keys.includes(key));
  if (!first.paging?.moreDataAvailable || last < 0) return first;
  const end = held.keys.indexOf(first.keys[last] ?? '') + 1;
  const laterItems = held.keys.slice(end).filter((key) => !first.keys.includes(key));
  // Drop the items of later pages if the reloaded first page ends with at least as many new items,
  // which have probably replaced them.
  const isReplaced = laterItems.length < first.keys.length - last;
  return isReplaced ? first : { keys: [...first.keys, ...laterItems], paging: held.paging };
}

function mergeReloadedRow(held: ContentBucket, first: ContentBucket): ContentBucket {
  const { keys: contentList, paging } = mergeFirstPage(
    { keys: held.contentList, paging: held.paging },
    { keys: first.contentList, paging: first.paging },
  );
  const { missing } = held;
  // A pending further page is ignored if it doesn't follow the reloaded titles.
  const isFetchingNext =
    held.isFetchingNext && (missing?.length || paging?.lastSeen === held.paging?.lastSeen);
  const pendingState = {
    ...(isFetchingNext && { isFetchingNext: true }),
    ...(missing && { missing }),
  };
  return { ...first, contentList, paging, ...pendingState };
}

/**
 * Returns a reloaded channel of the guide with its stored programmes: the response contains only those of
 * some hours, and the guide doesn't request the others again.
 */
function withStoredProgrammes(fresh: ContentItem, held: ContentItem): ContentItem {
  const channel = { ...fresh, programmes: held.programmes };
  // Keep the stored object if nothing has changed, so that the channel doesn't render again.
  return isEqual(held, channel) ? held : channel;
}

/** Stores a page of a section, or a further page of one of its rows. */
export function storeSection(state: ContentState, sent: Answer): ContentState {
  const answer = withoutInvalidFields(sent);
  const { section, licences, playlist, paginatedBucketId } = answer;
  const row = paginatedBucketId ? state.buckets[paginatedBucketId] : undefined;
  // Ignore the response if its row was removed from the store meanwhile, for example because the
  // section was cleared.
  if (paginatedBucketId && !row) return state;

  const { buckets, contents } = normalizeData(bucketsOf(answer));
  const held = state.sections[section];
  const { receivedIds = [], paging, ...rest } = held ?? sectionInitialState;

  // Whether the response contains a new page of the section. If its cursor equals the stored one, the
  // response contains a further page of one row, or a page that is already stored.
  const isNewPage = receivedIds.length === 0 || answer.paging?.lastSeen !== paging.lastSeen;
  const bucketShortcuts = paging.lastSeen
    ? rest.bucketShortcuts
    : (answer.bucketShortcuts ?? rest.bucketShortcuts);
  const ids = isNewPage ? union(receivedIds, buckets.allIds) : receivedIds;
  const next: SectionState = {
    ...rest,
    paging,
    receivedIds: ids,
    bucketIds: sortByShortcuts(bucketShortcuts.items ?? [], ids),
    bucketShortcuts,
    isFetching: false,
    isFetchingNext: false,
    isAnswered: true,
    error: false,
  };

  for (const [id, fresh] of Object.entries(buckets.byId)) {
    const held = state.buckets[id];
    if (!held) continue;
    const next = held === row ? appendPage(held, fresh) : mergeReloadedRow(held, fresh);
    // Keep the stored object if nothing has changed, so that the row doesn't render again.
    buckets.byId[id] = isEqual(held, next) ? held : next;
  }
  if (!paginatedBucketId) {
    next.paging = playlist?.paging ?? answer.paging ?? paging;
    // Only the first page contains heroes, so keep them when a later page arrives without any.
    if (!rest.heroes?.length || answer.heroes?.length) next.heroes = answer.heroes ?? null;
  }

  for (const [key, item] of Object.entries(contents.byId)) {
    contents.byId[key] = withPurchases(item, licences, state.contents.get(key));
  }
  return {
    ...withContents(state, contents.byId),
    buckets: { ...state.buckets, ...buckets.byId },
    sections: { ...state.sections, [section]: next },
  };
}

/**
 * Stores the first page of a section, which may have been loaded before. Keeps the rows of later pages
 * and the cursor after them, unless the new first page has no row in common with the old list or has
 * probably replaced them.
 */
export function storeFirstPage(state: ContentState, answer: Answer): ContentState {
  // Keep the stored rows after a response that lacks them.
  if (!bucketsOf(answer)) return storeSection(state, answer);
  const { section } = answer;
  const held = state.sections[section] ?? sectionInitialState;
  const { bucketIds: none, heroes: noHeroes, paging: unread } = sectionInitialState;
  const emptied = withSection(state, section, {
    bucketIds: none,
    receivedIds: none,
    heroes: noHeroes,
    paging: unread,
  });
  const next = storeSection(emptied, answer);
  const fresh = next.sections[section] ?? sectionInitialState;
  // Compare the rows in the order of the service: a shortcut may have moved up a row of a later page, which
  // the first page then seems to lack.
  const { keys: receivedIds, paging = fresh.paging } = mergeFirstPage(
    { keys: held.receivedIds ?? [], paging: held.paging },
    { keys: fresh.receivedIds ?? [], paging: fresh.paging },
  );

  const channels = held.bucketIds
    .filter((id) => next.buckets[id]?.type === BucketType.EPG)
    .flatMap((id) => state.buckets[id]?.contentList ?? [])
    .flatMap((key) => {
      const [stored, reloaded] = [state.contents.get(key), next.contents.get(key)];
      return stored && reloaded ? [[key, withStoredProgrammes(reloaded, stored)]] : [];
    });
  return withSection(withContents(next, Object.fromEntries(channels)), section, {
    receivedIds,
    bucketIds: sortByShortcuts(fresh.bucketShortcuts.items ?? [], receivedIds),
    paging,
    heroes: isEqual(held.heroes, fresh.heroes) ? held.heroes : fresh.heroes,
  });
}
