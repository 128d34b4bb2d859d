import { call, put, race, take } from 'redux-saga/effects';
import { $tokens } from '../../../foundation/tokens';
import type { AppAction } from '../core/actions';
import { RETRY_DELAY_MS } from '../core/paging';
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
import { askForPage } from './askForPage';
import { defaultSectionLoadProps } from './loadProps';
import type { ContentBucket, Id, SectionLoadProps } from './model';
import { bucketIdOf } from './normalise';
import { bucketsOf } from './sectionAnswer';
import { ContentSelectors } from './selectors';
import { BucketType, ContentSection, OriginalBucketType } from './vocabulary';

interface Place {
  section: string;
  row?: ContentBucket;
}

/** Where rows of a type stand. Home has none until there is something to show in it. */
function placesOf(type: OriginalBucketType, state: AppState): Place[] {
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

/** Whether a section was not loaded anew meanwhile, perhaps for another viewer. */
const isSame = (section: string, before: AppState, now: AppState) =>
  ContentSelectors.getSection(before, section).request ===
  ContentSelectors.getSection(now, section).request;

/** The rows of an answer. One that says nothing of them must not take away those that are there. */
function rowsIn(buckets: BucketAnswer[] | undefined) {
  const isTold = buckets?.length === 0 || buckets?.some(({ contentList }) => contentList);
  if (!buckets || !isTold) throw new Error('The answer has no rows');
  return buckets;
}

/** A section from its beginning, or one of its rows as far as the viewer has read it. */
async function askAnew({ section, row }: Place, state: AppState, wanted: SectionLoadProps = {}) {
  const props = { ...defaultSectionLoadProps(), ...wanted };
  const resultPerPage = Math.max(props.resultPerPage ?? 0, row?.contentList.length ?? 0);
  const request = { section, bucketId: row?.bucketId, sectionProps: { ...props, resultPerPage } };
  const ask = async () => {
    const answer = withoutInvalidFields(await askForPage(request, state, false));
    const page = row ? { buckets: [answer as BucketAnswer] } : (answer as SectionAnswer);
    return { ...page, buckets: rowsIn(page.buckets) };
  };
  // One request may fail.
  return ask().catch(ask);
}

async function askForRows(place: Place, type: OriginalBucketType, state: AppState) {
  const { buckets } = await askAnew(place, state);
  return { section: place.section, buckets: buckets.filter((one) => one.type === type) };
}

/** All rows that a section has by now, in one answer, and apart those of which it brings too little. */
async function askForSection(section: string, state: AppState) {
  await favouritesChanged();
  const { bucketIds, request } = ContentSelectors.getSection(state, section);
  if (request?.endpoint) {
    // Answers with the viewer's own lists have another shape. Only check that the list is there.
    const page = withoutInvalidFields(await askForPage(request, state, false)) as SectionAnswer;
    rowsIn(bucketsOf({ ...page, section }));
    return { page, rows: [] };
  }
  const bucketPerPage = Math.max(defaultSectionLoadProps().bucketPerPage ?? 0, bucketIds.length);
  const page = await askAnew({ section }, state, { bucketPerPage });
  const rows = page.buckets.flatMap((first) => {
    const row = ContentSelectors.getBucketById(state, bucketIdOf(first));
    // A guide requests its programmes itself. This answer would replace them with the current ones.
    if (row?.type === BucketType.EPG) return [];
    const isReadFurther = row && row.contentList.length > (first.contentList?.length ?? 0);
    return isReadFurther && first.paging?.moreDataAvailable ? [{ section, row }] : [];
  });
  return { page, rows: await Promise.all(rows.map((place) => askAnew(place, state))) };
}

/** By title, the last change that the service has not answered yet. */
const changes = new Map<Id, Promise<unknown>>();

/**
 * Waits until the service has answered all changes: a list that is asked for sooner may lack them.
 * The viewer waits no longer than for a slow answer.
 */
export async function favouritesChanged() {
  if (changes.size === 0) return;
  const patience = new Promise((resolve) => setTimeout(resolve, RETRY_DELAY_MS));
  await Promise.race([Promise.allSettled(changes.values()), patience]);
}

/** One after the other: the service may get two quick requests for a title in the wrong order. */
function sendInTurn({ id, favourite }: FavouriteChange) {
  const send = favourite ? ContentApi.createVodFavourite : ContentApi.deleteVodFavourite;
  const { session } = $tokens;
  const change = Promise.allSettled([changes.get(id)]).then(() => send(id, session));
  changes.set(id, change);
  const forget = () => changes.get(id) === change && changes.delete(id);
  change.then(forget, forget);
  return change;
}

/** Puts a title among the favourites or takes it away from there. */
function* changeFavourite({ payload }: { payload: FavouriteChange }): Generator {
  const { id, type, favourite, onFailure } = payload;
  const change = { id, type, favourite };
  const { session } = $tokens;
  // Who has chosen again meanwhile waits for that answer.
  const isNewer = (action: AppAction) =>
    action.type === ContentActions.favouriteContentRequest.type &&
    (action.payload as FavouriteChange).id === id;
  try {
    const { newer } = (yield race({ answer: call(sendInTurn, payload), newer: take(isNewer) })) as {
      newer?: AppAction;
    };
    if (newer) return;
    yield put(ContentActions.favouriteContentSuccess(change));
  } catch {
    yield put(ContentActions.favouriteContentFailure(change));
    // Perhaps only the answer was lost.
    yield put(ContentActions.fetchContentByIdRequest({ id, type, force: true }));
    // The next viewer must not be told.
    if (session === $tokens.session) onFailure?.();
  }
  yield put(ContentActions.renewRowsRequest({ type: OriginalBucketType.VOD_FAVOURITES }));
}

/** Time, and what the viewer keeps and watches, change rows, and the service alone knows how. */
export const ownRowsSagas = [
  every(ContentActions.renewRowsRequest, {
    name: 'content:saga:handleRenewRows',
    subject: ({ type }) => `rows ${type}`,
    request: async ({ type }, before) => ({
      before,
      answers: await Promise.all(
        placesOf(type, before).map((place) => askForRows(place, type, before)),
      ),
    }),
    success: ({ before, answers }, _, state) =>
      answers
        .filter(
          ({ section }) =>
            isSame(section, before, state) &&
            // Its first page is still on its way.
            ContentSelectors.getSection(state, section).bucketIds.length > 0,
        )
        .map(ContentActions.fetchContentSuccess),
  }),

  every(ContentActions.renewSectionRequest, {
    name: 'content:saga:handleRenewSection',
    subject: ({ section }) => `renewal of section ${section}`,
    request: async ({ section }, before) => ({ before, ...(await askForSection(section, before)) }),
    success({ before, page, rows }, { section }, state) {
      if (!isSame(section, before, state)) return undefined;
      return [
        // First, so that the page finds their beginnings in them.
        ...rows.map((row) => ContentActions.fetchContentSuccess({ ...row, section })),
        ContentActions.renewSectionSuccess({ ...page, section }),
      ];
    },
    ...reportOutcome,
  }),

  every(ContentActions.favouriteContentRequest, changeFavourite),
];
