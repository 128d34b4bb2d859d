import { creators, type WithCallback } from '../core/actions';
import type { LicenceV4 } from '../core/licences';
import type { Cursor, PagingInfo } from '../core/paging';
import type {
  BucketShortcut,
  ContentItem,
  EpgProgramme,
  GuidePart,
  HeroItem,
  Id,
  RowTypeData,
  SectionLoadProps,
} from './model';
import type { MessageProgramme, ProgrammeRecord } from './programmes';
import type { EContentType, OriginalBucketType } from './vocabulary';

/** A row of cards in the format of the service. */
export interface BucketAnswer {
  bucketId?: Id;
  exid?: Id | null;
  name?: string;
  /**
   * The service's name for the type of the row, usually an `OriginalBucketType`. `transformBucketType`
   * converts it to a `BucketType`.
   */
  type: string;
  rowTypeData?: RowTypeData;
  contentList?: ContentItem[];
  paging?: PagingInfo;
}

export interface PlaylistAnswer extends Partial<Omit<ContentItem, 'id'>> {
  id: Id;
  vods?: ContentItem[];
  paging?: PagingInfo;
  metaFields?: object;
  socialSharingDetail?: object;
  tags?: unknown[];
}

/**
 * The response to a request for a section. Favourites, history and playlists contain their items in
 * separate fields instead of `buckets`.
 */
export interface SectionAnswer {
  buckets?: BucketAnswer[];
  bucketShortcuts?: { items: BucketShortcut[]; paging: PagingInfo };
  heroes?: HeroItem[] | null;
  licences?: LicenceV4[];
  paging?: PagingInfo;
  /** The items of the favourites section. */
  content?: ContentItem[];
  /** The videos of the history section. */
  vods?: ContentItem[];
  playlist?: PlaylistAnswer;
}

interface SectionPage extends SectionAnswer {
  section: string;
  /** Set if the page contains only further items of this row. */
  paginatedBucketId?: string;
  /** Whether the page is the start of the section. It then updates the pages that are already stored. */
  isFirstPage?: boolean;
}

/** The current and the next programme of a live event's channel, as sent in real-time messages. */
export interface ChannelProgrammes {
  liveEventId: number;
  defaultLocale?: { language: string; region: string };
  currentProgramme?: MessageProgramme;
  nextProgramme?: MessageProgramme;
}

/** The response to a request for programmes of the guide. The keys of `channels` are channel ids. */
export interface GuideAnswer {
  bucketId: string;
  channels: Record<string, ProgrammeRecord[] | undefined>;
  /**
   * The channels and the period of the request. Undefined if all channels of a category were requested.
   */
  part?: GuidePart;
}

interface PageRequest extends WithCallback {
  section: string;
  endpoint?: string;
  /** Id of the playlist, if the request is for a playlist. */
  id?: Id;
  bucketId?: string;
  sectionProps?: SectionLoadProps;
  bucketProps?: SectionLoadProps;
  /** Number of pages directly before this one that were skipped because all their rows are empty. */
  skippedPages?: number;
}

export interface ContentList {
  contentList: ContentItem[];
  paging: PagingInfo;
}

interface TagRequest {
  id: Id;
  lastSeen?: Cursor;
  rpp?: number;
}

export interface FavouriteChange {
  id: Id;
  type: EContentType;
  favourite: boolean;
  onFailure?: () => void;
}

export interface ChannelFavouriteChange {
  channelIds: number[];
  shouldFavourite: boolean;
}

/** Identifies the section, row or list that failed to load. */
export interface ContentFailure {
  section?: string;
  bucketId?: string;
  eventId?: Id;
  /** Id of the tag whose list of items failed to load. Unset for other failures. */
  id?: Id;
  messages?: string[];
  /** Whether the request failed because the section doesn't exist (404). */
  isNotFound?: boolean;
  /** Whether the request was one for further rows of the section. */
  isNextPage?: boolean;
  /** Whether the request failed because the section has no further rows (404). */
  hasNoMoreRows?: boolean;
}

export interface ContentByIdRequest extends WithCallback {
  id: Id;
  type?: string;
  includePlaybackDetails?: string;
  /** Whether to send the request even if the item is already in the store. */
  force?: boolean;
}

const action = creators('Content');
export const ContentActions = {
  empty: action('EMPTY'),
  emptySection: action<{ section: string }>('EMPTY_SECTION'),

  fetchContentRequest: action<PageRequest>('FETCH_REQUEST'),
  fetchContentNextPageRequest: action<PageRequest>('FETCH_NEXT_PAGE_REQUEST'),
  fetchContentSuccess: action<SectionPage>('FETCH_SUCCESS'),
  fetchContentFailure: action<ContentFailure>('FETCH_FAILURE'),
  fetchContentNextFailure: action<ContentFailure>('FETCH_NEXT_CONTENT_FAILURE'),
  /**
   * Reloads the rows of a type whose content the viewer has changed, for example the rows of favourites
   * after adding a title.
   */
  renewRowsRequest: action<{ type: OriginalBucketType }>('RENEW_ROWS_REQUEST'),
  /**
   * Marks all loaded sections as outdated, because the viewer has watched a video or has returned to
   * the client. Each section is then reloaded as soon as its screen is visible.
   */
  outdateSections: action('OUTDATE_SECTIONS'),
  /** Reloads a section. Its current content stays visible until the response arrives. */
  renewSectionRequest: action<{ section: string } & WithCallback>('RENEW_SECTION_REQUEST'),
  renewSectionSuccess: action<SectionAnswer & { section: string }>('RENEW_SECTION_SUCCESS'),
  fetchContentBucketShortcutsRequest: action<{
    section: string;
    sectionProps?: Pick<SectionLoadProps, 'lastSeen' | 'resultPerPage'>;
  }>('FETCH_BUCKET_SHORTCUTS_REQUEST'),
  fetchContentBucketShortcutsSuccess: action<{
    section: string;
    paging?: PagingInfo;
    bucketShortcuts: { items: BucketShortcut[]; paging?: PagingInfo };
  }>('FETCH_BUCKET_SHORTCUTS_SUCCESS'),

  fetchContentByIdRequest: action<ContentByIdRequest>('FETCH_CONTENT_BY_ID_REQUEST'),
  fetchContentByIdSuccess: action<ContentItem>('FETCH_CONTENT_BY_ID_SUCCESS'),
  fetchContentsByEventId: action<{ eventId: Id; lastSeen?: Cursor; rpp?: number }>(
    'FETCH_CONTENTS_BY_EVENT_ID_REQUEST',
  ),
  fetchContentsByEventIdSuccess: action<ContentList & { eventId: Id }>(
    'FETCH_CONTENTS_BY_EVENT_ID_SUCCESS',
  ),
  fetchContentsByTag: action<TagRequest>('FETCH_CONTENTS_BY_REQUEST'),
  fetchContentsByTagSuccess: action<ContentList & { id: Id }>('FETCH_CONTENTS_BY_SUCCESS'),
  fetchNextContentsByTag: action<TagRequest>('FETCH_NEXT_CONTENTS_BY_TAG_REQUEST'),
  fetchNextContentsByTagSuccess: action<ContentList & { id: Id }>(
    'FETCH_NEXT_CONTENTS_BY_TAG_SUCCESS',
  ),

  favouriteContentRequest: action<FavouriteChange>('FAVOURITE_REQUEST'),
  favouriteContentSuccess: action<FavouriteChange>('FAVOURITE_SUCCESS'),
  favouriteContentFailure: action<FavouriteChange>('FAVOURITE_FAILURE'),

  fetchEPGNextProgrammesRequest: action<{ bucketId: string; from: number; to: number }>(
    'FETCH_EPG_NEXT_PROGRAMME_REQUEST',
  ),
  fetchEPGNextProgrammesSuccess: action<GuideAnswer>('FETCH_EPG_NEXT_PROGRAMME_SUCCESS'),
  fetchEPGPartRequest: action<GuidePart>('FETCH_EPG_PART_REQUEST'),
  fetchEPGPartFailure: action<GuidePart>('FETCH_EPG_PART_FAILURE'),
  fetchEPGByChannelIdRequest: action<{
    bucketId?: string;
    section: string;
    bucketProps?: SectionLoadProps & { pd?: string; includeLastSeen?: boolean };
  }>('FETCH_EPG_BY_CHANNEL_ID_REQUEST'),
  fetchEPGByChannelIdSuccess: action<BucketAnswer>('FETCH_EPG_BY_CHANNEL_ID_SUCCESS'),
  fetchEPGCategoryChannelRequest: action<{ bucketId: string; categoryId: Id }>(
    'FETCH_EPG_CATEGORY_CHANNEL_REQUEST',
  ),
  fetchEPGCategoryChannelSuccess: action<object>('FETCH_EPG_CATEGORY_CHANNEL_SUCCESS'),
  favouriteEPGChannelRequest: action<ChannelFavouriteChange>('FAVOURITE_EPG_CHANNEL_REQUEST'),
  favouriteEPGChannelSuccess: action<ChannelFavouriteChange>('FAVOURITE_EPG_CHANNEL_SUCCESS'),
  favouriteEPGChannelFailure: action<unknown>('FAVOURITE_EPG_CHANNEL_FAILURE'),
  fetchPastProgrammes: action<{ contentId: Id; channelId: number; from: number; to: number }>(
    'FETCH_PAST_PROGRAMMES',
  ),
  updateProgrammingInfo: action<{ contentId: Id; programmes?: ProgrammeRecord[] }>(
    'UPDATE_PROGRAMMING_INFO',
  ),
  updateLocalisedLiveProgramme: action<{
    programmingInfo?: ChannelProgrammes[];
    preferredLocale?: string;
  }>('UPDATE_LOCALIZED_LIVE_PROGRAMME'),
  updateLiveProgramme: action<{ id: Id; programme: Partial<EpgProgramme> }>(
    'UPDATE_LIVE_PROGRAMME',
  ),
};
