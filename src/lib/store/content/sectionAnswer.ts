import { isEqual } from '../../../foundation/values';
import type { Licence, LicenceV4 } from '../core/licences';
import { isContentV4, transformV4Content } from '../core/licences';
import { union } from '../core/lists';
import type { PagingInfo } from '../core/paging';
import { withoutInvalidFields } from '../core/withoutInvalidFields';
import type { SectionAnswer } from './actions';
import { withContents, withSection } from './changes';
import { listsFavourites, withChosenKeys } from './favouriteChoices';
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

/** Returns the rows of an answer. The service describes playlists and the viewer's own lists in other ways. */
export function bucketsOf(answer: Answer) {
  const { section, playlist, buckets } = answer;
  if (section === ContentSection.PLAYLIST && playlist) {
    return transformPlaylistInfoToBuckets(playlist);
  }
  if (section === ContentSection.HISTORY) return transformHistoryToBuckets(answer);
  if (section === ContentSection.FAVOURITE) return transformFavouritesToBuckets(answer);
  return buckets;
}

/** The rows that shortcuts lead to stand first, in the order of the shortcuts. */
function inOrderOf(shortcuts: BucketShortcut[], bucketIds: string[]): string[] {
  const known = new Set(bucketIds);
  const first = shortcuts.map(({ exid }) => String(exid)).filter((id) => known.has(id));
  return union(first, bucketIds);
}

/**
 * Puts the plans that unlock an item into it. More of one row comes without the plans: what is
 * known of them stays, and otherwise at least their ids say that there are some.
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

const withMore = (held: ContentBucket, more: ContentBucket): ContentBucket => ({
  ...more,
  missing: held.missing,
  isFetchingNext: false,
  contentList: union(held.contentList, more.contentList),
});

interface Reading {
  keys: string[];
  paging?: PagingInfo;
}

/** A list from its beginning. What was read beyond that is left to the viewer who is there. */
function readAgain(held: Reading, first: Reading): Reading {
  const last = first.keys.findLastIndex((key) => held.keys.includes(key));
  if (!first.paging?.moreDataAvailable || last < 0) return first;
  const end = held.keys.indexOf(first.keys[last] ?? '') + 1;
  const beyond = held.keys.slice(end).filter((key) => !first.keys.includes(key));
  // With as many new ones in their place, they are over.
  const isReplaced = beyond.length < first.keys.length - last;
  return isReplaced ? first : { keys: [...first.keys, ...beyond], paging: held.paging };
}

function renewed(held: ContentBucket, first: ContentBucket): ContentBucket {
  const { keys: contentList, paging } = readAgain(
    { keys: held.contentList, paging: held.paging },
    { keys: first.contentList, paging: first.paging },
  );
  const { isFetchingNext, missing } = held;
  const onItsWay = { ...(isFetchingNext && { isFetchingNext }), ...(missing && { missing }) };
  return { ...first, contentList, paging, ...onItsWay };
}

/** A section page, or more of one of its rows. */
export function foldSectionAnswer(state: ContentState, sent: Answer): ContentState {
  const answer = withoutInvalidFields(sent);
  const { section, licences, playlist, paginatedBucketId } = answer;
  const row = paginatedBucketId ? state.buckets[paginatedBucketId] : undefined;
  // The section was emptied meanwhile, perhaps for another viewer.
  if (paginatedBucketId && !row) return state;

  const { buckets, contents } = normalizeData(bucketsOf(answer));
  const held = state.sections[section];
  const { bucketIds, paging, ...rest } = held ?? sectionInitialState;

  // An answer that names no cursor at all is a new page, too: a short section needs none.
  const isNewPage = bucketIds.length === 0 || answer.paging?.lastSeen !== paging.lastSeen;
  const bucketShortcuts = paging.lastSeen
    ? rest.bucketShortcuts
    : (answer.bucketShortcuts ?? rest.bucketShortcuts);
  const ids = isNewPage ? union(bucketIds, buckets.allIds) : bucketIds;
  const next: SectionState = {
    ...rest,
    paging,
    bucketIds: inOrderOf(bucketShortcuts.items ?? [], ids),
    bucketShortcuts,
    isFetching: false,
    isFetchingNext: false,
    error: false,
  };

  for (const [id, sentRow] of Object.entries(buckets.byId)) {
    const fresh = listsFavourites(sentRow) ? withChosenKeys(state, sentRow) : sentRow;
    buckets.byId[id] = fresh;
    const held = state.buckets[id];
    if (!held) continue;
    const next = held === row ? withMore(held, fresh) : renewed(held, fresh);
    // A row that says nothing new need not be drawn again.
    buckets.byId[id] = isEqual(held, next) ? held : next;
  }
  if (!paginatedBucketId) {
    next.paging = playlist?.paging ?? answer.paging ?? paging;
    // Only the first page brings them.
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

/** The first rows of a section that was asked for anew: what it shows no more is gone. */
export function foldRenewedSection(state: ContentState, answer: Answer): ContentState {
  const { section } = answer;
  const held = state.sections[section] ?? sectionInitialState;
  const { bucketIds: none, heroes: noHeroes, paging: unread } = sectionInitialState;
  const emptied = withSection(state, section, {
    bucketIds: none,
    heroes: noHeroes,
    paging: unread,
  });
  const next = foldSectionAnswer(emptied, answer);
  const fresh = next.sections[section] ?? sectionInitialState;
  const { keys: bucketIds, paging = fresh.paging } = readAgain(
    { keys: held.bucketIds, paging: held.paging },
    { keys: fresh.bucketIds, paging: fresh.paging },
  );

  // A guide loads itself: it knows more programmes than a page brings.
  const channels = bucketIds
    .filter((id) => next.buckets[id]?.type === BucketType.EPG)
    .flatMap((id) => state.buckets[id]?.contentList ?? [])
    .flatMap((key) => {
      const channel = state.contents.get(key);
      return channel ? [[key, channel]] : [];
    });
  return withSection(withContents(next, Object.fromEntries(channels)), section, {
    bucketIds,
    paging,
    heroes: isEqual(held.heroes, fresh.heroes) ? held.heroes : fresh.heroes,
    isFetchingNext: held.isFetchingNext,
  });
}
