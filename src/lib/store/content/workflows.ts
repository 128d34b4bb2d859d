import { select } from 'redux-saga/effects';
import type { ApiError } from '../../../foundation/http/Http';
import { failureOf, isNotFound } from '../core/failures';
import type { Cursor } from '../core/paging';
import { every, reportOutcome, workflow } from '../core/workflows';
import type { AppState } from '../slices';
import {
  type BucketAnswer,
  ContentActions,
  type ContentByIdRequest,
  type SectionAnswer,
} from './actions';
import { ContentApi } from './api';
import { storeAndSkip } from './emptyPages';
import { rememberFavouriteChannels } from './favourites';
import type { ContentItem } from './model';
import { personalRowsSagas, waitForFavouriteChanges } from './personalRows';
import { isBucketResponse } from './predicates';
import { type PageRequest, requestPage } from './requestPage';
import { ContentSelectors } from './selectors';
import { ContentSection } from './vocabulary';

/**
 * Returns the messages of an error without its other fields, because the reducer would mistake an `id`
 * for the id of a tag.
 */
const messagesOf = (error: unknown) => {
  const { messages } = (error ?? {}) as Partial<ApiError>;
  return messages && { messages };
};

/** Returns the cursor after the last loaded row of a section or, if there is a row, its last title. */
function getCursor(state: AppState, { section, bucketId = '' }: PageRequest): Cursor | undefined {
  const list =
    ContentSelectors.getBucketById(state, bucketId) ?? ContentSelectors.getSection(state, section);
  return list.paging?.lastSeen;
}

const fetchPage = (isNext: boolean) =>
  workflow({
    name: 'content:saga:handleFetchContentRequest',
    async request(request: PageRequest, state) {
      if (request.section === ContentSection.FAVOURITE) await waitForFavouriteChanges();
      const { bucketId = '' } = request;
      // Check now whether the store contains the row, because the row may have been removed when the
      // response arrives.
      const isMore = isNext && ContentSelectors.getBucketById(state, bucketId);
      const paginatedBucketId = isMore ? bucketId : undefined;
      return { answer: await requestPage(request, state, isNext), paginatedBucketId };
    },
    subject: ({ section, id = '' }) => `section ${section} ${id}`,
    isNextPage: isNext,
    isOutdated(request, before, now) {
      // If the content was cleared, the response may be in the previous language, or lack titles of a
      // new plan.
      const [clears, clearsNow] = [before, now].map(
        (state) => ContentSelectors.getState(state).clearCount,
      );
      // If the list of a further page was replaced, titles would be missing between the new list and
      // this page.
      const hasNewList = isNext && getCursor(before, request) !== getCursor(now, request);
      return clears !== clearsNow || hasNewList;
    },
    success({ answer, paginatedBucketId }, request, state) {
      const { section } = request;
      // Store a response for one row as a further page of this row. Responses for playlists look like a
      // single row as well, but describe the whole section.
      if (paginatedBucketId && section !== ContentSection.PLAYLIST && isBucketResponse(answer)) {
        const { paging } = ContentSelectors.getSection(state, section);
        const buckets = [answer as BucketAnswer];
        return ContentActions.fetchContentSuccess({ section, buckets, paginatedBucketId, paging });
      }
      const page = ContentActions.fetchContentSuccess({
        ...(answer as SectionAnswer),
        ...(section === ContentSection.PLAYLIST && {
          playlist: answer as SectionAnswer['playlist'],
        }),
        paginatedBucketId,
        section,
        // The store keeps the rows of all opened playlists in one section, so a playlist must not replace
        // the others.
        isFirstPage: !isNext && section !== ContentSection.PLAYLIST,
      });
      return storeAndSkip(page, request, state, isNext);
    },
    failure(error, { section, bucketId }) {
      const isMissing = isNotFound(failureOf(error));
      return ContentActions.fetchContentFailure({
        ...messagesOf(error),
        section,
        bucketId,
        isNotFound: isMissing && !isNext,
        isNextPage: isNext && !bucketId,
        hasNoMoreRows: isMissing && isNext && !bucketId,
      });
    },
    ...reportOutcome,
  });

/**
 * Requests an item. If that fails, requests the recordings of the live event with this id: the event
 * may be over.
 */
const fetchById = workflow<ContentByIdRequest, ContentItem>({
  name: 'content:saga:handleFetchContentById',
  request: ContentApi.getById,
  // Use a different subject for requests with playback details. Otherwise, their response would be
  // ignored if a newer request without these details succeeds.
  subject: ({ id, type, includePlaybackDetails = '' }) => `${type} ${id} ${includePlaybackDetails}`,
  success: ContentActions.fetchContentByIdSuccess,
  failure: (error, { id }) => [
    ContentActions.fetchContentsByEventId({ eventId: id }),
    ContentActions.fetchContentFailure({ ...messagesOf(error) }),
  ],
  ...reportOutcome,
});

export function* handleFetchContentById(action: { type: string; payload: ContentByIdRequest }) {
  const { id, type, force } = action.payload;
  const state: AppState = yield select();
  if (force || !ContentSelectors.getContent(state, `${type}.${id}`)) yield* fetchById(action);
}

export const handleFetchContentsByEventId = workflow({
  name: 'content:saga:handleFetchContentByEventId',
  request: ContentApi.getContentsByEventId,
  subject: ({ eventId }) => `contents of event ${eventId}`,
  success: ({ contentItems, paging }, { eventId }) =>
    ContentActions.fetchContentsByEventIdSuccess({ contentList: contentItems, eventId, paging }),
  failure: (error, { eventId }) =>
    ContentActions.fetchContentFailure({ ...messagesOf(error), eventId }),
});

export const handleFetchContentsByTag = workflow({
  name: 'content:saga:handleFetchContentsByTag',
  request: ContentApi.getContentsByTag,
  subject: ({ id, lastSeen = '' }) => `contents with tag ${id} ${lastSeen}`,
  success({ contentItems, paging }, { id, lastSeen }) {
    const page = { contentList: contentItems, id, paging };
    return lastSeen
      ? ContentActions.fetchNextContentsByTagSuccess(page)
      : ContentActions.fetchContentsByTagSuccess(page);
  },
  failure: (error, { id }) => ContentActions.fetchContentFailure({ ...messagesOf(error), id }),
});

/**
 * Maximum number of channels in one request. Each id is in the URL twice, and some servers reject URLs
 * with more than 2,000 characters.
 */
const MAX_CHANNELS_PER_REQUEST = 30;

const splitChannels = (channels: number[]): number[][] =>
  channels.length > MAX_CHANNELS_PER_REQUEST
    ? [
        channels.slice(0, MAX_CHANNELS_PER_REQUEST),
        ...splitChannels(channels.slice(MAX_CHANNELS_PER_REQUEST)),
      ]
    : [channels];

const markRowAsFailed = (error: unknown, { bucketId }: { bucketId?: string }) =>
  ContentActions.fetchContentFailure({ ...messagesOf(error), bucketId });

export const contentSagas = [
  ...personalRowsSagas,
  every(ContentActions.fetchContentRequest, fetchPage(false)),
  every(ContentActions.fetchContentNextPageRequest, fetchPage(true)),

  every(ContentActions.fetchContentBucketShortcutsRequest, {
    name: 'content:saga:handleFetchBucketShortcuts',
    request: ({ section, sectionProps }) =>
      ContentApi.getBucketShortcuts({ sectionName: section, ...sectionProps }),
    success: (bucketShortcuts, { section }, state) =>
      ContentActions.fetchContentBucketShortcutsSuccess({
        section,
        paging: ContentSelectors.getSection(state, section).paging,
        bucketShortcuts,
      }),
  }),

  every(ContentActions.fetchContentByIdRequest, handleFetchContentById),
  every(ContentActions.fetchContentsByEventId, handleFetchContentsByEventId),
  every(ContentActions.fetchContentsByTag, handleFetchContentsByTag),
  every(ContentActions.fetchNextContentsByTag, handleFetchContentsByTag),

  every(ContentActions.fetchEPGNextProgrammesRequest, {
    request: ({ bucketId }, state) =>
      splitChannels(ContentSelectors.getEPGChannelIdsByBucketId(state, bucketId)),
    success: (parts, hours) =>
      parts.map((channels) => ContentActions.fetchEPGPartRequest({ ...hours, channels })),
  }),
  every(ContentActions.fetchEPGPartRequest, {
    name: 'content:saga:handleFetchEPGNextProgrammes',
    request: ContentApi.getEPGNextProgrammes,
    success: (answer, part) =>
      ContentActions.fetchEPGNextProgrammesSuccess({ ...answer, bucketId: part.bucketId, part }),
    failure: (_, part) => ContentActions.fetchEPGPartFailure(part),
  }),

  every(ContentActions.fetchEPGCategoryChannelRequest, {
    name: 'content:saga:handleFetchEPGCategoryChannels',
    request: ContentApi.getEPGChannelsByCategoryId,
    success: (answer, { bucketId }) =>
      ContentActions.fetchEPGNextProgrammesSuccess({ ...answer, bucketId }),
    failure: markRowAsFailed,
  }),

  every(ContentActions.favouriteEPGChannelRequest, {
    name: 'content:saga:handleFavouriteEPGChannelRequest',
    request: ({ channelIds, shouldFavourite }) =>
      shouldFavourite
        ? ContentApi.favouriteEPGChannels(channelIds)
        : ContentApi.unfavouriteEPGChannels(channelIds),
    success(_, change, state) {
      rememberFavouriteChannels(ContentSelectors.getContents(state), change);
      return ContentActions.favouriteEPGChannelSuccess(change);
    },
    failure: ContentActions.favouriteEPGChannelFailure,
  }),

  every(ContentActions.fetchEPGByChannelIdRequest, {
    name: 'content:saga:handleFetchEpgContentByChannelId',
    request({ bucketId, section, bucketProps }, state) {
      if (!bucketId) return undefined;
      const bucket = ContentSelectors.getBucketById(state, bucketId);
      if (!bucket) throw new Error('The guide was removed from the store');
      return ContentApi.getEPGChannelsByChannelId({
        section,
        bucket: bucket.name,
        bucketExid: bucket.exid || undefined,
        bucketProps,
      });
    },
    success: (answer) => answer && ContentActions.fetchEPGByChannelIdSuccess(answer),
    failure: markRowAsFailed,
  }),

  every(ContentActions.fetchPastProgrammes, {
    name: 'content:saga:handleFetchPastProgrammes',
    request: ContentApi.getEPGProgrammes,
    success: ({ channels }, { contentId, channelId }) =>
      channels &&
      ContentActions.updateProgrammingInfo({ contentId, programmes: channels[channelId] }),
    failure: (error) => ContentActions.fetchContentFailure({ ...messagesOf(error) }),
  }),
];
