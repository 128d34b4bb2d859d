import { withoutNulls } from '../../../foundation/withoutNulls';
import type { Licence, LicenceV4 } from '../core/licences';
import { isContentV4, transformV4Content } from '../core/licences';
import { union } from '../core/lists';
import type { SectionAnswer } from './actions';
import { withContents } from './changes';
import { sectionInitialState } from './initialState';
import type { BucketShortcut, ContentItem, ContentState, SectionState } from './model';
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

/** A section page, or more of one of its rows. */
export function foldSectionAnswer(state: ContentState, sent: Answer): ContentState {
  const answer = withoutNulls(sent);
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

  const more = row && buckets.byId[row.bucketId];
  if (more) {
    buckets.byId[row.bucketId] = {
      ...more,
      isFetchingNext: false,
      contentList: union(row.contentList, more.contentList),
    };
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
