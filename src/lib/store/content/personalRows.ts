import { call, put, race, select, take } from 'redux-saga/effects';
import { $tokens } from '../../../foundation/tokens';
import type { AppAction } from '../core/actions';
import { withoutInvalidFields } from '../core/withoutInvalidFields';
import { every, reportOutcome } from '../core/workflows';
import type { AppState } from '../slices';
import {
  type BucketAnswer,
  ContentActions,
  type FavouriteChange,
  type SectionAnswer,
} from './actions';
import { ContentApi } from './api';
import { MAX_SKIPPED_PAGES, storeAndSkip } from './emptyPages';
import { rememberFavourite } from './favourites';
import { defaultSectionLoadProps } from './loadProps';
import type { ContentBucket, Id, SectionLoadProps } from './model';
import { bucketIdOf, keyOf } from './normalise';
import { hasCards } from './predicates';
import { requestPage } from './requestPage';
import { bucketsOf } from './sectionAnswer';
import { ContentSelectors } from './selectors';
import { BucketType, ContentSection, OriginalBucketType } from './vocabulary';

interface Place {
  section: string;
  row?: ContentBucket;
}

/**
 * Returns the loaded rows of a type, such as favourites, with their sections. If there are none,
 * returns the Home section, because the service may add such a row there.
 */
function findPlaces(type: OriginalBucketType, state: AppState): Place[] {
  const { sections } = ContentSelectors.getState(state);
  const places = Object.entries(sections).flatMap(([section, held]) =>
    (held?.bucketIds ?? []).map((id) => ({
      section,
      row: ContentSelectors.getBucketById(state, id),
    })),
  );
  const found = places.filter(({ row }) => row?.originalType === type);
  return found.length > 0 ? found : [{ section: ContentSection.HOME }];
}

/**
 * Whether the latest request for the first page of the section is the same in both states. If not, the
 * section was requested again meanwhile, and the response of an earlier reload must be ignored.
 */
const isUnchanged = (section: string, before: AppState, now: AppState) =>
  ContentSelectors.getSection(before, section).request ===
  ContentSelectors.getSection(now, section).request;

/**
 * Returns the rows of a response. Throws an error if the response lacks the rows or all their items,
 * because storing it would remove content by mistake. A row with an id or `paging` can lack its items,
 * because some services leave out empty lists.
 */
function requireRows(buckets: BucketAnswer[] | undefined) {
  const isDescribed =
    buckets?.length === 0 ||
    buckets?.some(({ contentList, exid, paging }) => contentList ?? exid ?? paging);
  if (!buckets || !isDescribed) throw new Error('The response has no rows');
  return buckets;
}

/**
 * Requests the first page of a section again. If `row` is set, requests only this row, with at least as
 * many items as are already loaded. Retries once after a failure.
 */
async function reload({ section, row }: Place, state: AppState, wanted: SectionLoadProps = {}) {
  const props = { ...defaultSectionLoadProps(), ...wanted };
  const resultPerPage = Math.max(props.resultPerPage ?? 0, row?.contentList.length ?? 0);
  const request = { section, bucketId: row?.bucketId, sectionProps: { ...props, resultPerPage } };
  const load = async () => {
    const answer = withoutInvalidFields(await requestPage(request, state, false));
    const page = row ? { buckets: [answer as BucketAnswer] } : (answer as SectionAnswer);
    return { ...page, buckets: requireRows(page.buckets) };
  };
  return load().catch(load);
}

async function reloadRows(place: Place, type: OriginalBucketType, state: AppState) {
  const { buckets } = await reload(place, state);
  return { section: place.section, buckets: buckets.filter((one) => one.type === type) };
}

/**
 * Reloads a section with all rows that were already loaded. Also requests each row with several loaded
 * pages, because the response for the section contains only their first page.
 */
async function reloadSection(section: string, state: AppState) {
  await waitForFavouriteChanges();
  const { bucketIds, request } = ContentSelectors.getSection(state, section);
  if (request?.endpoint) {
    // The favourites, the history and playlists have a single row, which needn't be requested again.
    const page = withoutInvalidFields(await requestPage(request, state, false)) as SectionAnswer;
    requireRows(bucketsOf({ ...page, section }));
    return { page, rows: [] };
  }
  const bucketPerPage = Math.max(defaultSectionLoadProps().bucketPerPage ?? 0, bucketIds.length);
  const page = await reload({ section }, state, { bucketPerPage });
  const rows = page.buckets.flatMap((first) => {
    const row = ContentSelectors.getBucketById(state, bucketIdOf(first));
    // Skip the guide, because it requests its programmes itself.
    if (row?.type === BucketType.EPG) return [];
    const hasLaterPages = row && row.contentList.length > (first.contentList?.length ?? 0);
    return hasLaterPages && first.paging?.moreDataAvailable ? [{ section, row }] : [];
  });
  return { page, rows: await Promise.all(rows.map((place) => reload(place, state))) };
}

/** Maximum time to wait for pending changes of favourites, in milliseconds. */
const MAX_WAIT_MS = 3000;

/**
 * The latest pending change of each favourite, by the id of the title. The next change of the same
 * title waits for it.
 */
const pendingChanges = new Map<Id, Promise<unknown>>();

/**
 * Waits until the service has responded to all pending changes of favourites, but not longer than
 * `MAX_WAIT_MS`. Without this wait, a list of favourites may lack these changes.
 */
export async function waitForFavouriteChanges() {
  if (pendingChanges.size === 0) return;
  const timeout = new Promise((resolve) => setTimeout(resolve, MAX_WAIT_MS));
  await Promise.race([Promise.allSettled(pendingChanges.values()), timeout]);
}

/**
 * Sends a change of a favourite to the service after the previous change of the same title has ended.
 * Otherwise, the service might receive the changes in the wrong order.
 */
function sendAfterPrevious({ id, favourite }: FavouriteChange) {
  const send = favourite ? ContentApi.createVodFavourite : ContentApi.deleteVodFavourite;
  const { session } = $tokens;
  const change = Promise.allSettled([pendingChanges.get(id)]).then(() => send(id, session));
  pendingChanges.set(id, change);
  const removePending = () => pendingChanges.get(id) === change && pendingChanges.delete(id);
  change.then(removePending, removePending);
  return change;
}

function* changeFavourite({ payload }: { payload: FavouriteChange }): Generator {
  const { id, type, favourite, onFailure } = payload;
  const change = { id, type, favourite };
  const state = (yield select()) as AppState;
  const title = ContentSelectors.getContent(state, keyOf(change)) ?? change;
  // Remember the choice now: the responses to earlier requests lack it.
  const forgetFavourite = rememberFavourite(title, favourite);
  const { session } = $tokens;
  // Stop waiting for the response if the viewer changes the same favourite again: only the outcome of
  // the latest change matters.
  const isNewer = (action: AppAction) =>
    action.type === ContentActions.favouriteContentRequest.type &&
    (action.payload as FavouriteChange).id === id;
  try {
    const { newer } = (yield race({
      answer: call(sendAfterPrevious, payload),
      newer: take(isNewer),
    })) as {
      newer?: AppAction;
    };
    if (newer) return;
    yield put(ContentActions.favouriteContentSuccess(change));
  } catch {
    forgetFavourite();
    yield put(ContentActions.favouriteContentFailure(change));
    // Request the title again: the service may have saved the change although its response was lost.
    yield put(ContentActions.fetchContentByIdRequest({ id, type, force: true }));
    // Don't notify the caller if the session has changed: the failure doesn't concern the next viewer.
    if (session === $tokens.session) onFailure?.();
  }
  yield put(ContentActions.renewRowsRequest({ type: OriginalBucketType.VOD_FAVOURITES }));
}

/** Sagas that change the favourites, and reload rows and sections whose content has changed. */
export const personalRowsSagas = [
  every(ContentActions.renewRowsRequest, {
    name: 'content:saga:handleRenewRows',
    subject: ({ type }) => `rows ${type}`,
    request: ({ type }, state) =>
      Promise.all(findPlaces(type, state).map((place) => reloadRows(place, type, state))),
    success: (answers, _, state, before) =>
      answers
        .filter(
          ({ section }) =>
            isUnchanged(section, before, state) &&
            // Skip sections whose first page hasn't arrived yet: that page will already contain the
            // changed rows.
            ContentSelectors.getSection(state, section).bucketIds.length > 0,
        )
        .map(ContentActions.fetchContentSuccess),
  }),

  every(ContentActions.renewSectionRequest, {
    name: 'content:saga:handleRenewSection',
    subject: ({ section }) => `renewal of section ${section}`,
    request: ({ section }, state) => reloadSection(section, state),
    success({ page, rows }, { section }, state, before) {
      if (!isUnchanged(section, before, state)) return undefined;
      const { request, paging } = ContentSelectors.getSection(state, section);
      const firstPage = ContentActions.renewSectionSuccess({ ...page, section });
      // If all pages of the section were empty, don't request the later ones again: the screen would
      // replace its message with the loading indicator each time.
      const rowsBefore = ContentSelectors.getSectionBucketsDenormalized(state, section);
      const isKnownAsEmpty =
        !rowsBefore.some(hasCards) && paging.lastSeen !== null && !paging.moreDataAvailable;
      const skippedPages = isKnownAsEmpty ? MAX_SKIPPED_PAGES : 0;
      return [
        // Store the rows with several loaded pages first. The response for the section contains only
        // their first page, which is then merged with the stored rows.
        ...rows.map((row) => ContentActions.fetchContentSuccess({ ...row, section })),
        ...storeAndSkip(firstPage, { ...request, section, skippedPages }, state, false),
      ];
    },
    ...reportOutcome,
  }),

  every(ContentActions.favouriteContentRequest, changeFavourite),
];
