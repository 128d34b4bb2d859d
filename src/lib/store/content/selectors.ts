import { weakMapMemoize } from 'reselect';
import { selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';
import { calculateTranslateYDistance } from './cardViews';
import {
  contentInitialState,
  eventsInitialState,
  sectionInitialState,
  tagInitialState,
} from './initialState';
import type { ContentBucket, ContentItem, ContentKey, Id } from './model';
import { groupVideosByDay } from './playback';
import { isBucketEPG, isContentEPG, isContentVod } from './predicates';
import { generatePlaceholderProgramme } from './programmes';
import { BucketType, ContentSection, EContentType } from './vocabulary';

/** A row with its items instead of their keys, for screens. */
export type Row = ContentBucket<ContentItem>;

// Use the initial state until the slice is added, so that all sections count as not requested yet.
const getState = ({ content }: AppState) => content ?? contentInitialState;
const getContents = (state: AppState) => getState(state).contents;

const getContent = (state: AppState, key: ContentKey | Id, type?: string) => {
  const contents = getContents(state);
  return contents.get(String(key)) ?? (type ? contents.get(`${type}.${key}`) : undefined);
};

const getContentArrayByIds = (
  state: AppState,
  keys: readonly ContentKey[] | undefined,
): ContentItem[] => {
  const contents = getContents(state);
  return (keys ?? []).flatMap((key) => contents.get(key) ?? []);
};

/** The types of videos. The service can use any of them for the same video. */
const videoTypes = [EContentType.VOD, EContentType.VOD_VIDEO, EContentType.SEASON_VOD];

/** Returns a video by its id, whichever type it has in the store. */
const getVideo = (state: AppState, id: Id) =>
  getContentArrayByIds(
    state,
    videoTypes.map((type) => `${type}.${id}`),
  )[0];

const getContentStartDate = (state: AppState, key: ContentKey) => getContent(state, key)?.startDate;

const getBucketById = (state: AppState, id: string) => getState(state).buckets[id];
const getBucketCanPaginate = (state: AppState, id?: string): boolean =>
  Boolean(id && getBucketById(state, id)?.paging?.moreDataAvailable);

const getSection = (state: AppState, name: string) =>
  getState(state).sections[name] ?? sectionInitialState;
/** Whether the latest request for a section has failed, or no request has succeeded yet. */
const hasSectionFailed = (state: AppState, name: string): boolean => {
  const { error, isAnswered, isFetching } = getSection(state, name);
  return error || !(isAnswered || isFetching);
};
const getHeroes = (state: AppState, name: string) => getSection(state, name).heroes;
const getSectionCanPaginate = (state: AppState, name: string): boolean =>
  getSection(state, name).paging.moreDataAvailable;

const getStoredBuckets = (state: AppState, name: string) =>
  getSection(state, name).bucketIds.flatMap((id) => getBucketById(state, id) ?? []);

const channelWithPlaceholder = weakMapMemoize((channel: ContentItem): ContentItem => {
  const { programmes = [] } = channel;
  const [first] = programmes;
  if (!first) return channel;
  return { ...channel, programmes: [generatePlaceholderProgramme(first), ...programmes] };
});

/**
 * Adds a placeholder before the first programme of each channel in the guide's row, so that the current
 * time isn't at the very edge of the guide.
 */
function withPlaceholder(row: Row): Row {
  if (!isBucketEPG(row) || row.type === BucketType.EPG_NOW_NEXT) return row;
  return { ...row, contentList: row.contentList.map((channel) => channelWithPlaceholder(channel)) };
}

const getSectionBucketsDenormalized = (
  state: AppState,
  name: string,
  hasGuidePlaceholder = false,
): Row[] => {
  const rows = getStoredBuckets(state, name).flatMap((bucket) => {
    const contentList = getContentArrayByIds(state, bucket.contentList);
    return contentList.length > 0 ? [{ ...bucket, contentList }] : [];
  });
  return hasGuidePlaceholder && rows.length === 1 ? rows.map(withPlaceholder) : rows;
};

const getContentsByEventId = (state: AppState, eventId: Id) => {
  const list = getState(state).events[eventId] ?? eventsInitialState;
  return { ...list, contentList: getContentArrayByIds(state, list.contentList) };
};
const getContentsByTag = (state: AppState, tagId: Id) => {
  const list = getState(state).tags[tagId] ?? tagInitialState;
  return { ...list, contentList: getContentArrayByIds(state, list.contentList) };
};

const getEPGChannelIdsByBucketId = (state: AppState, bucketId: string): number[] =>
  getContentArrayByIds(state, getBucketById(state, bucketId)?.contentList)
    .filter(isContentEPG)
    .flatMap(({ channelId }) => channelId ?? []);

const getPlaylistInfoById = (state: AppState, playlistId: Id) => {
  const { isFetching, error } = getSection(state, ContentSection.PLAYLIST);
  const bucket = getBucketById(state, `PLAYLIST.${playlistId}`);
  if (!bucket) return { data: null, isFetching, error };
  const data = {
    bucketId: bucket.bucketId,
    coverUrl: bucket.coverUrl,
    description: bucket.description,
    id: bucket.id,
    metaFields: bucket.metaFields ?? {},
    name: bucket.name,
    smallCoverUrl: bucket.smallCoverUrl,
    socialSharingDetail: bucket.socialSharingDetail,
    tags: bucket.tags ?? [],
    title: bucket.title,
    videos: {
      isFetchingNext: bucket.isFetchingNext,
      paging: bucket.paging,
      vods: getContentArrayByIds(state, bucket.contentList),
    },
  };
  return { data, isFetching, error };
};

const getDayGroups = (state: AppState, name: string) =>
  groupVideosByDay(
    getStoredBuckets(state, name).flatMap(({ contentList }) =>
      getContentArrayByIds(state, contentList).filter(isContentVod),
    ),
  );

const getTranslateYDistance = (
  state: AppState,
  name: string,
  cardHeight?: number,
  playlistCardHeight?: number,
): number => {
  if (!cardHeight || !playlistCardHeight) {
    console.debug('Content Selectors: no card height set');
    return 0;
  }
  return calculateTranslateYDistance(getStoredBuckets(state, name), cardHeight, playlistCardHeight);
};

const selectorFactory = selectorFactoryFor('content');

/** Selectors for sections, rows and items. The `makeGet…` functions create memoized selectors. */
export const ContentSelectors = {
  getState,
  getContents,
  getContent,
  getVideo,
  getContentArrayByIds,
  getContentList: getContentArrayByIds,
  getContentStartDate,
  getBucketById,
  getBucketCanPaginate,
  getSection,
  hasSectionFailed,
  getHeroes,
  getSectionCanPaginate,
  getSectionBucketsDenormalized,
  getContentsByEventId,
  getContentsByTag,
  getEPGChannelIdsByBucketId,
  getPlaylistInfoById,
  makeGetState: selectorFactory(getState),
  makeGetContents: selectorFactory(getContents),
  makeGetContent: selectorFactory(getContent),
  makeGetContentStartDate: selectorFactory(getContentStartDate),
  makeGetBucketById: selectorFactory(getBucketById),
  makeGetBucketCanPaginate: selectorFactory(getBucketCanPaginate),
  makeGetSection: selectorFactory(getSection),
  makeGetHeroes: selectorFactory(getHeroes),
  makeGetSectionCanPaginate: selectorFactory(getSectionCanPaginate),
  makeGetSectionBucketsDenormalized: selectorFactory(getSectionBucketsDenormalized),
  makeGetContentsByEventId: selectorFactory(getContentsByEventId),
  makeGetContentsByTag: selectorFactory(getContentsByTag),
  makeGetPlaylistInfoById: selectorFactory(getPlaylistInfoById),
  makeGetDayGroups: selectorFactory(getDayGroups),
  makeGetTranslateYDistance: selectorFactory(getTranslateYDistance),
};
