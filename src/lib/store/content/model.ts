import type { Licence } from '../core/licences';
import type { Cursor, PagingInfo } from '../core/paging';
import type { ContentMap } from './ContentMap';
import type {
  AccessTypes,
  BucketType,
  DisplayMode,
  EContentType,
  HeroDisplayMode,
  HorizontalAlignment,
  PlaylistImageTypes,
  PlaylistTypes,
  RowTypes,
  VerticalAlignment,
} from './vocabulary';

/** "VOD.1234": an item's type and id. Rows and lists hold keys, never copies of items. */
export type ContentKey = string;
export type Id = number | string;

/** A programme of a guide channel. */
export interface EpgProgramme {
  id: Id;
  /** Epoch milliseconds. */
  startDate: number;
  endDate: number;
  /** In milliseconds. */
  duration?: number;
  live?: boolean;
  programme?: string;
  episode?: string;
  description?: string;
  genre?: string;
  thumbnailUrl?: string;
  vodId?: number;
  /** Fills a gap between programmes. */
  placeholder?: boolean;
}

/** Some hours of some channels in a guide row, which one request can ask for. */
export interface GuidePart {
  bucketId: string;
  channels: number[];
  from: number;
  to: number;
}

/** A part that was asked for and has not arrived. */
export interface MissingPart {
  part: GuidePart;
  isFetching: boolean;
  /** At least once. */
  hasFailed: boolean;
}

/** A programme as the service sent it: with ISO-8601 times until a live message brings new ones. */
export interface SentProgramme
  extends Partial<
    Pick<EpgProgramme, 'programme' | 'episode' | 'description' | 'genre' | 'thumbnailUrl'>
  > {
  startDate?: number | string;
  endDate?: number | string;
  /** For those who place advertisements. */
  daiKeyValues?: Record<string, string[]>;
}

/** What airs on the guide channel of a live event. */
export interface ProgrammingInfo {
  channelId?: number;
  channelLogoUrl?: string;
  secondaryChannelLogoUrl?: string;
  currentProgramme?: SentProgramme;
  nextProgramme?: SentProgramme;
  programmes?: EpgProgramme[];
  programmesLoadedFrom?: number;
}

/** One video, live event, playlist … as the service sent it, with more fields than stand here. */
export interface ContentItem {
  id: Id;
  type: EContentType;
  title?: string;
  description?: string;
  thumbnailUrl?: string;
  posterUrl?: string;
  accessLevel?: AccessTypes;
  /** The plans that unlock the item. */
  availablePurchases?: (Licence | Pick<Licence, 'id'>)[];
  /** In seconds. */
  duration?: number;
  watchProgress?: number;
  favourite?: boolean;
  watchedAt?: number | string;
  contentDownload?: { permission?: string };
  isDownloadable?: boolean;
  live?: boolean;
  /** Of a live event that was seen on air. The service's own records don't tell it from a late one. */
  hasEnded?: boolean;
  startDate?: number;
  /** Of a live event. */
  endDate?: number;
  /** Where it takes place. */
  location?: string;
  programmingInfo?: ProgrammingInfo;
  favouriteChannel?: boolean;
  channelId?: number;
  categoryId?: number;
  liveEventId?: number;
  eventId?: number;
  programmes?: EpgProgramme[];
  playerUrlCallback?: string;
  videosCount?: number;
  vodCount?: number;
  seasonsCount?: number;
  coverUrl?: string;
  smallCoverUrl?: string;
  /** The height of the best picture, in pixels. */
  maxHeight?: number;
  /** Of a season. */
  episodeCount?: number;
  episodeInformation?: { season?: Id; seasonNumber?: number; episodeNumber?: number };
  /** Who shows a live event where the service may not. */
  localBroadcasters?: LocalBroadcaster[];
  /** Of a link to a section, with the video that gives a taste of it. */
  sectionName?: string;
  videoUrl?: string;
  /** An image that carries the title. */
  titleUrl?: string;
  playlistType?: PlaylistTypes;
  playlistId?: Id;
  seasonId?: Id;
  seriesId?: Id;
  /** The bouts of a fight night, main event first. */
  subEvents?: SubEvent[];
  /** Of a live event with a guide outside the service's own, and what it shows. */
  epgId?: Id;
  epgItem?: { title?: string; startTime?: number; duration?: number };
  /** Of a guide channel. */
  logoUrl?: string;
  secondaryLogoUrl?: string;
  brandColour?: string;
}

export interface SubEvent {
  id?: Id;
  title?: string;
  /** First the red corner, then the blue one. */
  details?: { participants?: (Participant | null)[] } | null;
}

export interface Participant {
  /** "fm701": the id at the statistics provider, after two letters. */
  fighterId?: string;
  name?: string;
  description?: string;
  thumbnailUrl?: string;
}

export interface LocalBroadcaster {
  name?: string;
  logo?: string;
}

/** What a button leads to: an item, a section by its name, or an address outside the client. */
export interface CtaLink {
  event?: ContentItem;
  type?: string;
  name?: string;
  url?: string;
}

export interface CallToAction {
  /** The text itself, not the key of one. */
  ctaText?: string;
  link?: CtaLink;
}

/** One of the large items above the rows of a section. */
export interface HeroItem {
  heroId: Id;
  enabled?: boolean;
  title?: string;
  /** Stands in place of the title's text. */
  titleImage?: string;
  channelLogo?: string;
  description?: string;
  tagline?: string;
  background?: {
    imageUrl?: string;
    gradientTop?: boolean;
    gradientBottom?: boolean;
    gradientLeft?: boolean;
    gradientRight?: boolean;
  };
  alignmentHorizontal?: HorizontalAlignment;
  alignmentVertical?: VerticalAlignment;
  textAlignment?: HorizontalAlignment;
  primaryButton?: CallToAction;
  secondaryButton?: CallToAction;
  /** What is not named here is not shown. */
  heroComponentsDisplay?: Partial<
    Record<'showTitle' | 'showDescription' | 'showPrimaryCta', HeroDisplayMode>
  >;
}

/** How a row wants to be drawn. */
export interface RowTypeData {
  title?: string;
  description?: string;
  textAlignment?: HorizontalAlignment;
  rowType?: RowTypes;
  rowCount?: number;
  playlistImageType?: PlaylistImageTypes;
  displayPosters?: boolean;
  hideMetadata?: boolean;
  videoDurationDisplayMode?: DisplayMode;
  background?: {
    imageUrl?: string;
    gradientTop?: boolean;
    gradientRight?: boolean;
    gradientBottom?: boolean;
    gradientLeft?: boolean;
  };
}

/** One row of a section, with keys in the store and with items for screens. */
export interface ContentBucket<Entry = ContentKey> {
  bucketId: string;
  exid?: string | null;
  name?: string;
  type: BucketType;
  /** What the service calls it. */
  originalType?: string;
  section?: string;
  rowTypeData?: RowTypeData;
  contentList: Entry[];
  paging?: PagingInfo;
  isFetchingNext?: boolean;
  error?: boolean;
  /** Of a guide row. */
  missing?: MissingPart[];
  // The row of a playlist page carries the playlist itself.
  id?: Id;
  title?: string;
  description?: string;
  coverUrl?: string;
  smallCoverUrl?: string;
  metaFields?: object;
  tags?: unknown[];
  socialSharingDetail?: object;
}

/** Leads to a row that may lie further down the page. */
export interface BucketShortcut {
  exid: string;
  name?: string;
}

export interface SectionState {
  /** In display order. */
  bucketIds: string[];
  bucketShortcuts: { items: BucketShortcut[]; paging: PagingInfo; isFetchingNext?: boolean };
  error: boolean;
  /** Whether it failed because the service has no such section. */
  isGone?: boolean;
  heroes: HeroItem[] | null;
  isFetching: boolean;
  isFetchingNext: boolean;
  /** Whether the content may have changed since its request: the viewer watched something, or was away. */
  isOutdated?: boolean;
  paging: PagingInfo;
  /** The latest request for the whole section. Answers to requests that were sent before it are outdated. */
  request?: { section: string; endpoint?: string; sectionProps?: SectionLoadProps };
}

/** A flat list of what belongs to one live event or one tag. */
export interface ContentListState {
  contentList: ContentKey[];
  isFetching: boolean;
  error: boolean;
  isFetchingNext: boolean;
  paging: PagingInfo;
}

/** Whether an item, or the channel of a live event, is a favourite of the viewer. */
export type FavouriteFlags = Pick<ContentItem, 'favourite' | 'favouriteChannel'>;

/** Everything that a viewer browses, each record once. */
export interface ContentState {
  buckets: Record<string, ContentBucket | undefined>;
  contents: ContentMap;
  /**
   * What the viewer has lately added to the favourites or removed from them. A choice expires at a time of
   * `performance.now()`.
   */
  favouriteChoices?: Record<ContentKey, { flags: FavouriteFlags; expiresAt: number }>;
  events: Record<string, ContentListState | undefined>;
  sections: Record<string, SectionState | undefined>;
  tags: Record<string, ContentListState | undefined>;
}

/** What is asked for with a section page or with more of one row. */
export interface SectionLoadProps {
  bucketPerPage?: number;
  resultPerPage?: number;
  bucketShortcutsPerPage?: number;
  displayEmptyBucketShortcuts?: DisplayMode;
  displayEpgBuckets?: DisplayMode;
  displaySectionLinkBuckets?: DisplayMode;
  displayContentAvailableOnSignIn?: string;
  displayGeoblocked?: string;
  lastSeen?: Cursor;
  zoneOffset?: string;
}
