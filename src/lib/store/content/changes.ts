import { merge } from '../core/merge';
import { sectionInitialState } from './initialState';
import type {
  ContentBucket,
  ContentItem,
  ContentKey,
  ContentListState,
  ContentState,
  SectionState,
} from './model';
import { normalizeContentList } from './normalise';
import { isContentLive } from './predicates';

/**
 * Sets `hasEnded` for a live event that was on air and no longer is. An event that stops before its
 * scheduled start was only a rehearsal, and hasn't ended.
 */
function withEnd(item: ContentItem, held: ContentItem | undefined): ContentItem {
  const wasOnAir = held?.live || held?.hasEnded || false;
  const hasEnded =
    wasOnAir && isContentLive(item) && !item.live && Date.now() >= (item.startDate ?? 0);
  return hasEnded === Boolean(item.hasEnded) ? item : { ...item, hasEnded };
}

/** Stores items in place of the stored ones with the same keys. */
export function withContents(
  state: ContentState,
  items: Record<ContentKey, ContentItem>,
): ContentState {
  const contents = state.contents.with(
    Object.fromEntries(
      Object.entries(items).map(([key, item]) => [key, withEnd(item, state.contents.get(key))]),
    ),
  );
  return contents === state.contents ? state : { ...state, contents };
}

/**
 * Stores items, but keeps the stored fields that the new items lack. Use it for responses that contain
 * only some of the fields.
 */
export const mergeContents = (state: ContentState, items: Record<ContentKey, ContentItem>) =>
  withContents(
    state,
    Object.fromEntries(
      Object.entries(items).map(([key, item]) => [key, merge(state.contents.get(key) ?? {}, item)]),
    ) as Record<ContentKey, ContentItem>,
  );

/** Changes fields of an item. If the item isn't stored yet, it is created with these fields alone. */
export const withItem = (state: ContentState, key: string, change: Partial<ContentItem>) =>
  withContents(state, { [key]: { ...state.contents.get(key), ...change } as ContentItem });

export const withSection = (state: ContentState, name: string, change: Partial<SectionState>) => ({
  ...state,
  sections: {
    ...state.sections,
    [name]: { ...sectionInitialState, ...state.sections[name], ...change },
  },
});

export const withBucket = (state: ContentState, id: string, change: Partial<ContentBucket>) => ({
  ...state,
  buckets: {
    ...state.buckets,
    [id]: { contentList: [], ...state.buckets[id], ...change } as ContentBucket,
  },
});

export const withList = (
  state: ContentState,
  kind: 'events' | 'tags',
  id: string | number,
  list: ContentListState,
): ContentState => ({ ...state, [kind]: { ...state[kind], [id]: list } });

export const withItems = (state: ContentState, ...lists: (ContentItem[] | undefined)[]) =>
  withContents(
    state,
    Object.assign({}, ...lists.map((list) => normalizeContentList(list).entities)),
  );
