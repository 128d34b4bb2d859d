import { select } from 'redux-saga/effects';
import type { ApiError } from '../../../foundation/http/Http';
import { failureOf, isNotFound } from '../core/failures';
import { every, reportOutcome, workflow } from '../core/workflows';
import type { AppState } from '../slices';
import {
  type BucketAnswer,
  ContentActions,
  type ContentByIdRequest,
  type SectionAnswer,
} from './actions';
import { ContentApi } from './api';
import { askForPage, type PageRequest } from './askForPage';
import type { ContentItem } from './model';
import { favouritesChanged, ownRowsSagas } from './ownRows';
import { isBucketResponse } from './predicates';
import { ContentSelectors } from './selectors';
import { ContentSection } from './vocabulary';

/** What a failure says of itself. Other fields of the service's answer would name what did not fail. */
const messagesOf = (error: unknown) => {
  const { messages } = (error ?? {}) as Partial<ApiError>;
  return messages && { messages };
};

const fetchPage = (isNext: boolean) =>
  workflow({
    name: 'content:saga:handleFetchContentRequest',
    async request(request: PageRequest, state) {
      if (request.section === ContentSection.FAVOURITE) await favouritesChanged();
      // By the time of the answer the row may be gone, which makes it no other answer.
      const { bucketId = '' } = request;
      const isMore = isNext && ContentSelectors.getBucketById(state, bucketId);
      const paginatedBucketId = isMore ? bucketId : undefined;
      return { answer: await askForPage(request, state, isNext), paginatedBucketId };
    },
    subject: ({ section, id = '' }) => `section ${section} ${id}`,
    isNextPage: isNext,
    success({ answer, paginatedBucketId }, { section }, state) {
      // A playlist's own record looks like a row.
      if (paginatedBucketId && section !== ContentSection.PLAYLIST && isBucketResponse(answer)) {
        const { paging } = ContentSelectors.getSection(state, section);
        const buckets = [answer as BucketAnswer];
        return ContentActions.fetchContentSuccess({ section, buckets, paginatedBucketId, paging });
      }
      return ContentActions.fetchContentSuccess({
        ...(answer as SectionAnswer),
        ...(section === ContentSection.PLAYLIST && {
          playlist: answer as SectionAnswer['playlist'],
        }),
        paginatedBucketId,
        section,
      });
    },
    failure: (error, { section, bucketId }) =>
      ContentActions.fetchContentFailure({
        ...messagesOf(error),
        section,
        bucketId,
        isGone: isNotFound(failureOf(error)),
      }),
    ...reportOutcome,
  });

/**
 * Asks for an item that is not held, or for a new copy of one. It may be a live event that is over:
 * then what remains of it is asked for by its id.
 */
const fetchById = workflow<ContentByIdRequest, ContentItem>({
  name: 'content:saga:handleFetchContentById',
  request: ContentApi.getById,
  // Only a record that came with its playback details opens the player.
  subject: ({ id, type, includePlaybackDetails = '' }) => `${type} ${id} ${includePlaybackDetails}`,
  success: ContentActions.fetchContentByIdSuccess,
  failure: (error, { id }) => [
    ContentActions.fetchContentsByEventId({ eventId: id }),
    ContentActions.fetchContentFailure({ ...messagesOf(error) }),
  ],
  ...reportOutcome,
});

export function* handleFetchContentById(action: { payload: ContentByIdRequest }) {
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

/** Each stands twice in the address, for which not every service takes more than 2,000 characters. */
const CHANNELS_PER_PART = 30;

const partsOf = (channels: number[]): number[][] =>
  channels.length > CHANNELS_PER_PART
    ? [channels.slice(0, CHANNELS_PER_PART), ...partsOf(channels.slice(CHANNELS_PER_PART))]
    : [channels];

const failRow = (error: unknown, { bucketId }: { bucketId?: string }) =>
  ContentActions.fetchContentFailure({ ...messagesOf(error), bucketId });

export const contentSagas = [
  ...ownRowsSagas,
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
      partsOf(ContentSelectors.getEPGChannelIdsByBucketId(state, bucketId)),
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
    failure: failRow,
  }),

  every(ContentActions.favouriteEPGChannelRequest, {
    name: 'content:saga:handleFavouriteEPGChannelRequest',
    request: ({ channelIds, shouldFavourite }) =>
      shouldFavourite
        ? ContentApi.favouriteEPGChannels(channelIds)
        : ContentApi.unfavouriteEPGChannels(channelIds),
    success: (_, change) => ContentActions.favouriteEPGChannelSuccess(change),
    failure: ContentActions.favouriteEPGChannelFailure,
  }),

  every(ContentActions.fetchEPGByChannelIdRequest, {
    name: 'content:saga:handleFetchEpgContentByChannelId',
    request({ bucketId, section, bucketProps }, state) {
      if (!bucketId) return undefined;
      const bucket = ContentSelectors.getBucketById(state, bucketId);
      if (!bucket) throw new Error('The guide row is not there any more');
      return ContentApi.getEPGChannelsByChannelId({
        section,
        bucket: bucket.name,
        bucketExid: bucket.exid || undefined,
        bucketProps,
      });
    },
    success: (answer) => answer && ContentActions.fetchEPGByChannelIdSuccess(answer),
    failure: failRow,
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
