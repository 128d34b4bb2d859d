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

/**
 * The key of an item in the store, made of its type and id: "VOD.1234". Rows and lists contain keys
 * instead of copies of the items.
 */
export type ContentKey = string;
export type Id = number | string;

/** A programme of the guide in the format of the store. */
export interface EpgProgramme {
  id: Id;
  /** `startDate` and `endDate` are in milliseconds since 1970. */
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
  /** Whether this is a placeholder, which the client adds for a time without programmes. */
  placeholder?: boolean;
}

/** The part of a guide that one request loads: some of its channels during some hours. */
export interface GuidePart {
  bucketId: string;
  channels: number[];
  from: number;
  to: number;
}

/**
 * A part of a guide whose programmes are missing, because they are being requested or the request has
 * failed.
 */
export interface MissingPart {
  part: GuidePart;
  isFetching: boolean;
  /** Whether a request for these programmes has failed. Stays true while they are requested again. */
  hasFailed: boolean;
}

/**
 * A programme in the format of the service. Its times are ISO 8601 texts, or milliseconds if a
 * real-time message has updated them.
 */
export interface SentProgramme
  extends Partial<
    Pick<EpgProgramme, 'programme' | 'episode' | 'description' | 'genre' | 'thumbnailUrl'>
  > {
  startDate?: number | string;
  endDate?: number | string;
  /** Parameters for ad requests while this programme is on air. */
  daiKeyValues?: Record<string, string[]>;
}

/** The channel of a live event, with its current and its next programme. */
export interface ProgrammingInfo {
  channelId?: number;
  channelLogoUrl?: string;
  secondaryChannelLogoUrl?: string;
  currentProgramme?: SentProgramme;
  nextProgramme?: SentProgramme;
  programmes?: EpgProgramme[];
  programmesLoadedFrom?: number;
}

/**
 * A video, live event, playlist or other item of the service. The service sends more fields than this
 * type lists.
 */
export interface ContentItem {
  id: Id;
  type: EContentType;
  title?: string;
  /** Name of a channel in the guide. The store also uses it as the title. */
  name?: string;
  description?: string;
  thumbnailUrl?: string;
  posterUrl?: string;
  accessLevel?: AccessTypes;
  /**
   * The plans that unlock the item. If the service has sent only the ids of the plans, their other
   * fields are missing.
   */
  availablePurchases?: (Licence | Pick<Licence, 'id'>)[];
  /** `duration` and `watchProgress` are in seconds. */
  duration?: number;
  watchProgress?: number;
  favourite?: boolean;
  watchedAt?: number | string;
  contentDownload?: { permission?: string };
  isDownloadable?: boolean;
  live?: boolean;
  /**
   * Whether a live event is over. The client sets this field, because the service sends the same data
   * for events that are over and for events that start late.
   */
  hasEnded?: boolean;
  startDate?: number;
  /** The end of a live event, in milliseconds since 1970. */
  endDate?: number;
  /** The venue of a live event. */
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
  /** The height of the video in its best quality, in pixels. */
  maxHeight?: number;
  /** Set only for seasons. */
  episodeCount?: number;
  episodeInformation?: { season?: Id; seasonNumber?: number; episodeNumber?: number };
  /** Broadcasters that show a live event in countries where the service isn't allowed to. */
  localBroadcasters?: LocalBroadcaster[];
  /** The section that a link opens. Set only for links to a section. */
  sectionName?: string;
  /** URL of a preview video, which plays on the card of a section link while the card has the focus. */
  videoUrl?: string;
  /** URL of an image with the title as lettering, for playlist cards without texts. */
  titleUrl?: string;
  playlistType?: PlaylistTypes;
  playlistId?: Id;
  seasonId?: Id;
  seriesId?: Id;
  /** The fights of a fight night. The main event comes first. */
  subEvents?: SubEvent[];
  /** Id for loading the schedule of an event that isn't on a channel of the guide. */
  epgId?: Id;
  /**
   * The current programme of an event with an `epgId`. `startTime` is in milliseconds since 1970,
   * `duration` in seconds.
   */
  epgItem?: { title?: string; startTime?: number; duration?: number };
  /** `logoUrl`, `secondaryLogoUrl` and `brandColour` are set only for guide channels. */
  logoUrl?: string;
  secondaryLogoUrl?: string;
  brandColour?: string;
}

export interface SubEvent {
  id?: Id;
  title?: string;
  /** The first participant is in the red corner, the second one in the blue corner. */
  details?: { participants?: (Participant | null)[] } | null;
}

export interface Participant {
  /** The fighter's id at the provider of statistics, with a prefix of two letters: "fm701". */
  fighterId?: string;
  name?: string;
  description?: string;
  thumbnailUrl?: string;
}

export interface LocalBroadcaster {
  name?: string;
  logo?: string;
}

/** The target of a button: an item, a section with the given name, or a URL outside the client. */
export interface CtaLink {
  event?: ContentItem;
  type?: string;
  name?: string;
  url?: string;
}

export interface CallToAction {
  /** Text of the button, already translated. */
  ctaText?: string;
  link?: CtaLink;
}

/** A hero: one of the large teasers at the top of a section. */
export interface HeroItem {
  heroId: Id;
  enabled?: boolean;
  title?: string;
  /** URL of an image that is displayed instead of the text in `title`. */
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
  /** Whether each part of the hero is displayed. Parts that are missing here are hidden. */
  heroComponentsDisplay?: Partial<
    Record<'showTitle' | 'showDescription' | 'showPrimaryCta', HeroDisplayMode>
  >;
}

/** The appearance of a row, as configured in the service. */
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

/**
 * A row of a section. In the Redux store, `contentList` has the keys of the items. Selectors replace
 * these keys with the items themselves.
 */
export interface ContentBucket<Entry = ContentKey> {
  bucketId: string;
  exid?: string | null;
  name?: string;
  type: BucketType;
  /** Type of the row in the service's response. `type` is the client's name for it. */
  originalType?: string;
  section?: string;
  rowTypeData?: RowTypeData;
  contentList: Entry[];
  paging?: PagingInfo;
  isFetchingNext?: boolean;
  error?: boolean;
  /**
   * The parts of a guide whose programmes are being requested or couldn't be loaded. Unset for other
   * rows.
   */
  missing?: MissingPart[];
  // The fields below describe a playlist. Only the row on a playlist's page has them.
  id?: Id;
  title?: string;
  description?: string;
  coverUrl?: string;
  smallCoverUrl?: string;
  metaFields?: object;
  tags?: unknown[];
  socialSharingDetail?: object;
}

/**
 * A reference to a row of a section. The row may not be loaded yet. The references are in the display
 * order of the rows.
 */
export interface BucketShortcut {
  exid: string;
  name?: string;
}

export interface SectionState {
  /** Ids of the rows, in the order in which they are displayed. */
  bucketIds: string[];
  /** Ids of the same rows in the order of the service, which shortcuts change. */
  receivedIds?: string[];
  bucketShortcuts: { items: BucketShortcut[]; paging: PagingInfo; isFetchingNext?: boolean };
  error: boolean;
  /** Whether the request failed because the section doesn't exist (404). */
  isNotFound?: boolean;
  /**
   * Whether a request has succeeded. A missing `error` doesn't prove this, because requests for other
   * sections may reset that field.
   */
  isAnswered?: boolean;
  heroes: HeroItem[] | null;
  isFetching: boolean;
  isFetchingNext: boolean;
  /**
   * Whether the content may have changed since it was loaded, because the viewer has watched a video or
   * has returned to the client.
   */
  isOutdated?: boolean;
  paging: PagingInfo;
  /**
   * The latest request for the first page of the section. If it changes while the section is being
   * reloaded, the response of the reload is ignored.
   */
  request?: { section: string; endpoint?: string; sectionProps?: SectionLoadProps };
}

/** The items that belong to one live event or have the same tag. */
export interface ContentListState {
  contentList: ContentKey[];
  isFetching: boolean;
  error: boolean;
  isFetchingNext: boolean;
  paging: PagingInfo;
}

/**
 * Whether the viewer has added an item to the favourites. For a live event, also whether the viewer has
 * added its channel.
 */
export type FavouriteFlags = Pick<ContentItem, 'favourite' | 'favouriteChannel'>;

/**
 * The state of the content slice. Each item is stored once, in `contents`, and referred to by its key.
 */
export interface ContentState {
  buckets: Record<string, ContentBucket | undefined>;
  /**
   * Number of times that the content was cleared, for example after a change of the language. Responses
   * to earlier requests are outdated.
   */
  clearCount: number;
  contents: ContentMap;
  events: Record<string, ContentListState | undefined>;
  sections: Record<string, SectionState | undefined>;
  tags: Record<string, ContentListState | undefined>;
}

/** The parameters of a request for a section or for one of its rows. */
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
