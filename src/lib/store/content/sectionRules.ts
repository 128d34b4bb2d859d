import { rulesFor } from '../core/reducers';
import { ContentActions } from './actions';
import { withBucket, withList, withSection } from './changes';
import {
  contentInitialState,
  eventsInitialState,
  sectionInitialState,
  tagInitialState,
} from './initialState';
import type { ContentState, SectionState } from './model';
import { hasCards } from './predicates';
import { storeFirstPage, storeSection } from './sectionAnswer';

const on = rulesFor<ContentState>();

const notFetching = { isFetching: false, isFetchingNext: false };
const failed = { ...notFetching, error: true };

function withoutFirstError(state: ContentState): ContentState {
  const broken = Object.entries(state.sections).find(([, section]) => section?.error);
  return broken ? withSection(state, broken[0], { error: false }) : state;
}

function emptySection(state: ContentState, name: string): ContentState {
  const removedIds = new Set(state.sections[name]?.bucketIds);
  const buckets = Object.entries(state.buckets).filter(([id]) => !removedIds.has(id));
  return {
    ...state,
    buckets: Object.fromEntries(buckets),
    sections: { ...state.sections, [name]: sectionInitialState },
  };
}

/** Whether a section has rows, or was loaded successfully without any. */
const isLoaded = ({ bucketIds, isAnswered }: SectionState) => bucketIds.length > 0 || isAnswered;

const isHeld = (state: ContentState, bucketId: string | undefined): bucketId is string =>
  bucketId !== undefined && state.buckets[bucketId] !== undefined;

function startNextPage(
  state: ContentState,
  { section, bucketId }: { section: string; bucketId?: string },
) {
  if (isHeld(state, bucketId)) return withBucket(state, bucketId, { isFetchingNext: true });
  return bucketId ? state : withSection(state, section, { isFetchingNext: true });
}

/**
 * Marks the rows of a section as no longer loading before the section is reloaded. The responses for
 * their further pages will be ignored, so they can't reset this state.
 */
function resetNextPages(state: ContentState, section: string): ContentState {
  const rows = state.sections[section]?.bucketIds ?? [];
  return rows
    .filter((id) => state.buckets[id]?.isFetchingNext && !state.buckets[id]?.missing?.length)
    .reduce((next, id) => withBucket(next, id, { isFetchingNext: false }), state);
}

/** Whether none of the rows of a section that are loaded so far has a card. */
const isEmpty = ({ buckets, contents, sections }: ContentState, name: string) =>
  !sections[name]?.bucketIds.some((id) => {
    const row = buckets[id];
    const items = row?.contentList.flatMap((key) => contents.get(key) ?? []);
    return row && items && hasCards({ type: row.type, contentList: items });
  });

/**
 * Stops loading further rows of a section. Don't mark the section as failed: the error would cover the
 * loaded rows, and appear again after each reload.
 */
function endSection(state: ContentState, name: string) {
  const { paging } = state.sections[name] ?? sectionInitialState;
  return withSection(state, name, {
    isFetchingNext: false,
    paging: { ...paging, moreDataAvailable: false },
  });
}

/** Reducer rules for sections and their rows. */
export const sectionRules = [
  on(ContentActions.empty, ({ clearCount }) => ({
    ...contentInitialState,
    clearCount: clearCount + 1,
  })),
  on(ContentActions.emptySection, (state, { section }) => emptySection(state, section)),
  on(ContentActions.fetchContentRequest, (state, request) => {
    const next = withoutFirstError(resetNextPages(state, request.section));
    return withSection(next, request.section, { isFetching: true, isNotFound: false, request });
  }),
  on(ContentActions.fetchContentNextPageRequest, startNextPage),
  on(ContentActions.fetchEPGByChannelIdRequest, startNextPage),
  on(ContentActions.fetchContentSuccess, (state, { isFirstPage, ...answer }) =>
    isFirstPage ? storeFirstPage(state, answer) : storeSection(state, answer),
  ),
  on(ContentActions.outdateSections, (state) =>
    Object.entries(state.sections)
      .filter(([, section]) => section && isLoaded(section))
      .reduce((next, [name]) => withSection(next, name, { isOutdated: true }), state),
  ),
  on(ContentActions.renewSectionRequest, (state, { section }) =>
    withSection(state, section, { isOutdated: false }),
  ),
  on(ContentActions.renewSectionSuccess, (state, answer) => {
    const { section } = answer;
    const held = state.sections[section] ?? sectionInitialState;
    const next = storeFirstPage(state, answer);
    // A further page may still be pending, because a renewal doesn't cancel it. It is ignored if it
    // doesn't follow the reloaded rows.
    const hasSameEnd = next.sections[section]?.paging.lastSeen === held.paging.lastSeen;
    return withSection(next, section, { isFetchingNext: held.isFetchingNext && hasSameEnd });
  }),
  on(ContentActions.fetchContentFailure, (state, failure) => {
    const { section, bucketId, eventId, id, isNotFound, hasNoMoreRows, isNextPage } = failure;
    if (section && hasNoMoreRows) return endSection(state, section);
    // Don't mark the section as failed if the viewer hasn't scrolled to these rows: an error would cover
    // the heroes.
    if (section && isNextPage && isEmpty(state, section)) {
      return withSection(state, section, notFetching);
    }
    let next = state;
    // If a further page of a row fails, mark only the row as failed, so that the rest of the section
    // stays usable.
    const isRow = isHeld(state, bucketId);
    if (section) next = withSection(next, section, isRow ? notFetching : { ...failed, isNotFound });
    if (isRow) next = withBucket(next, bucketId, { error: true, isFetchingNext: false });
    if (eventId !== undefined) {
      const held = next.events[eventId] ?? eventsInitialState;
      next = withList(next, 'events', eventId, { ...held, ...failed });
    }
    if (id !== undefined) {
      const held = next.tags[id] ?? tagInitialState;
      next = withList(next, 'tags', id, { ...held, ...failed });
    }
    return next;
  }),
  on(ContentActions.fetchContentBucketShortcutsRequest, (state, { section }) => {
    const { items = [], paging } = (state.sections[section] ?? sectionInitialState).bucketShortcuts;
    return withSection(state, section, {
      bucketShortcuts: { items, paging, isFetchingNext: true },
    });
  }),
  on(ContentActions.fetchContentBucketShortcutsSuccess, (state, { section, bucketShortcuts }) => {
    const { items = [] } = (state.sections[section] ?? sectionInitialState).bucketShortcuts;
    const { lastSeen = null, moreDataAvailable = false } = bucketShortcuts.paging ?? {};
    return withSection(state, section, {
      bucketShortcuts: {
        items: [...items, ...(bucketShortcuts.items ?? [])],
        paging: { lastSeen, moreDataAvailable },
        isFetchingNext: false,
      },
    });
  }),
];
