import type { ContentBucket, ContentItem } from './model';
import {
  BucketType,
  DisplayMode,
  EContentType,
  LinkTypes,
  OriginalBucketType,
  PlaylistImageTypes,
  RowTypes,
} from './vocabulary';

/** How the items of each type are played: as a video, a live event or a playlist. */
export const VideoTypesConstants: Partial<Record<string, 'VOD' | 'LIVE' | 'PLAYLIST'>> = {
  [EContentType.VOD]: 'VOD',
  [EContentType.VOD_VIDEO]: 'VOD',
  [EContentType.VOD_SEASON]: 'VOD',
  [EContentType.SEASON_VOD]: 'VOD',
  [EContentType.LIVE]: 'LIVE',
  [EContentType.LIVE_EVENT]: 'LIVE',
  [EContentType.VOD_PLAYLIST]: 'PLAYLIST',
};

export const getContentType = (type: string | undefined) =>
  type === undefined ? undefined : VideoTypesConstants[type];

type Typed = { type?: string } | undefined;
const isOfType =
  (...types: string[]) =>
  (item: Typed): boolean =>
    item?.type !== undefined && types.includes(item.type);

export const isContentLive = isOfType(EContentType.LIVE, EContentType.LIVE_EVENT);
export const isContentVod = isOfType(
  EContentType.VOD,
  EContentType.VOD_VIDEO,
  EContentType.SEASON_VOD,
);
export const isContentPlaylist = isOfType(EContentType.PLAYLIST, EContentType.VOD_PLAYLIST);
export const isContentVodSeason = isOfType(EContentType.VOD_SEASON);
export const isContentVodSeries = isOfType(EContentType.VOD_SERIES);
export const isContentSectionLink = isOfType(EContentType.SECTION_LINK);
export const isContentEPG = isOfType(EContentType.EPG);
/** Whether an item is a live event that is broadcast on a guide channel. */
export const isContentEPGLive = (item: Partial<ContentItem> | undefined): boolean =>
  isContentLive(item) && Boolean(item?.programmingInfo?.channelId);

type Row = Pick<ContentBucket<unknown>, 'type' | 'rowTypeData'> | undefined;

export const isBucketEPG = isOfType(BucketType.EPG, BucketType.EPG_NOW_NEXT);
export const isPlaylist = isOfType(BucketType.VOD_PLAYLIST);
export const isBucketPoster = (bucket: Row): boolean =>
  bucket?.rowTypeData?.playlistImageType === PlaylistImageTypes.POSTER ||
  Boolean(bucket?.rowTypeData?.displayPosters);
export const isPlaylistImageTypeTitle = (bucket: Row): boolean =>
  bucket?.rowTypeData?.playlistImageType === PlaylistImageTypes.TITLE;
export const isPlaylistImageTypeNone = (bucket: Row): boolean =>
  (bucket?.rowTypeData?.playlistImageType ?? PlaylistImageTypes.NONE) === PlaylistImageTypes.NONE;
export const isBucketRowTypeFeatured = (bucket: Row): boolean =>
  bucket?.rowTypeData?.rowType === RowTypes.FEATURED;
export const isBucketRowTypeInline = (bucket: Row): boolean =>
  bucket?.rowTypeData?.rowType === RowTypes.INLINE;
export const isBucketMetadataHidden = (bucket: Row): boolean =>
  Boolean(bucket?.rowTypeData?.hideMetadata);
export const isBucketDurationEnabled = (bucket: Row): boolean =>
  bucket?.rowTypeData?.videoDurationDisplayMode === DisplayMode.SHOW;
/**
 * Whether a row of the type `INLINE` is displayed like a row of the type `FEATURED`. This applies to
 * rows of playlists with a background image. @public
 */
export const showAsFeaturedBucket = (bucket: Row): boolean =>
  isBucketRowTypeInline(bucket) &&
  isPlaylist(bucket) &&
  Boolean(bucket?.rowTypeData?.background?.imageUrl);

/**
 * Returns the items of a row that have a card. Playlists without videos have none, and channels of the
 * guide only have one in a row of current programmes.
 */
export function getItemsWithCard(type: BucketType, list: ContentItem[]): ContentItem[] {
  const items = type === BucketType.EPG_NOW_NEXT ? list : list.filter((one) => !isContentEPG(one));
  return isContentPlaylist(items[0]) ? items.filter(({ vodCount = 0 }) => vodCount > 0) : items;
}

/**
 * Whether a row has a card to display. Always true for a guide with channels, because their programmes
 * may follow.
 */
export const hasCards = ({
  type,
  contentList,
}: Pick<ContentBucket<ContentItem>, 'type' | 'contentList'>): boolean =>
  type === BucketType.EPG ? contentList.length > 0 : getItemsWithCard(type, contentList).length > 0;

/** Id of the only row on the favourites page. */
export const FAVOURITES = 'VOD.favourite';

export const listsFavourites = (row?: ContentBucket) =>
  row?.bucketId === FAVOURITES || row?.originalType === OriginalBucketType.VOD_FAVOURITES;

/**
 * Whether a row contains the keys of its items, as in the store, instead of the items themselves. False
 * for an empty row.
 */
export const isBucketNormalized = (
  bucket: { contentList?: unknown[] } | undefined,
): bucket is { contentList: string[] } => typeof bucket?.contentList?.[0] === 'string';

/** Whether a response describes a single row instead of a section. */
export const isBucketResponse = (answer: object): boolean => 'paging' in answer && 'type' in answer;

/**
 * Whether a link leads to an item of the service, such as a video. Other links contain a URL or the
 * name of a section.
 * @public For buttons whose links may be external.
 */
export const isInternalLink = (link: object): link is { event: { type?: string } } =>
  'event' in link;
/** @public Whether an internal link leads to a playlist. */
export const isInternalLinkEventPlaylist = isOfType(LinkTypes.PLAYLIST);
/** @public Whether an internal link leads to a section. */
export const isInternalLinkEventCustomSection = isOfType(LinkTypes.SECTION_LINK);
