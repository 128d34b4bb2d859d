import type { Licence, LicenceV4 } from '../core/licences';
import { isContentV4, transformV4Content } from '../core/licences';
import { startsWith, union } from '../core/lists';
import { readable } from '../core/readable';
import type { SectionAnswer } from './actions';
import { withContents } from './changes';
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
import { ContentSection } from './vocabulary';

type Answer = SectionAnswer & { section: string; paginatedBucketId?: string };

function bucketsOf(answer: Answer) {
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

/** The first page of a row that was read further leaves the rest to the viewer who is there. */
function renewed(held: ContentBucket, first: ContentBucket): ContentBucket {
  const isStart =
    first.paging?.moreDataAvailable && startsWith(held.contentList, first.contentList);
  if (!isStart) return first;
  const { contentList, paging, isFetchingNext } = held;
  return { ...first, contentList, paging, isFetchingNext };
}

/** A section page, or more of one of its rows. */
export function foldSectionAnswer(state: ContentState, sent: Answer): ContentState {
  const answer = readable(sent);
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

  for (const [id, fresh] of Object.entries(buckets.byId)) {
    const held = state.buckets[id];
    if (held) buckets.byId[id] = held === row ? withMore(held, fresh) : renewed(held, fresh);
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
