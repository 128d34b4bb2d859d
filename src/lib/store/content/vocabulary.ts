import { stringEnum, type ValueOf } from '../../../foundation/stringEnum';

/** The types of content in responses of the service. */
export const EContentType = stringEnum(
  'LIVE',
  'LIVE_EVENT',
  'VOD',
  'VOD_VIDEO',
  'VOD_PLAYLIST',
  'VOD_SEASON',
  'VOD_SERIES',
  'SEASON_VOD',
  'PLAYLIST',
  'WATCHLIST',
  'UPCOMING',
  'DATA_FEED',
  'SECTION_LINK',
  'EPG',
  'SERIES',
);
export type EContentType = keyof typeof EContentType;

/** Whether the viewer may watch an item, and if not, why. */
export const AccessTypes = stringEnum('GRANTED', 'DENIED', 'GEOBLOCKED', 'GRANTED_ON_SIGN_IN');
export type AccessTypes = keyof typeof AccessTypes;

export const VideoStates = {
  VOD: 'vod',
  VOD_STARTED: 'vod_started',
  VOD_ENDED: 'vod_ended',
  LIVE_STARTED: 'live_started',
  LIVE_UPCOMING: 'live_upcoming',
  LOCKED: 'locked',
} as const;
export type VideoStates = ValueOf<typeof VideoStates>;

/** The names of the sections that the client knows. Tenants can define more. */
export const ContentSection = {
  BROWSE: 'browse',
  EPG: 'epg',
  FAVOURITE: 'favourite',
  HISTORY: 'history',
  HOME: 'home',
  NEWS: 'news',
  PLAYLIST: 'playlist',
  SCHEDULE: 'schedule',
  SEARCH: 'search',
} as const;

/** The paths of the service's API for content. */
export const Endpoints = {
  CONTENT: '/content',
  CONTENT_BY_TAG: '/tagged/vod',
  CONTENT_BY_EVENT_ID: '/vods/live',
  EPG_CATEGORY: '/epg/content/category',
  EPG_FAVOURITE_CHANNEL: '/epg/favourite/channel/add',
  EPG_PROGRAMMES: '/epg/content/programmes',
  EPG_UNFAVOURITE_CHANNEL: '/epg/favourite/channel/remove',
  FAVOURITE: '/favourite/vods',
  HISTORY: '/customer/history/vod',
  PLAYLIST: '/playlist',
  POPULAR: '/popular',
} as const;

/** The types of rows in responses of the service. */
export const OriginalBucketType = stringEnum(
  'AD_SOURCE',
  'DATA_FEED',
  'DYNAMIC_WATCHLIST',
  'EPG',
  'EPG_NOW_NEXT',
  'LIST_OF_WATCHLISTS',
  'LIVE',
  'PLAYLISTS',
  'SEASONS',
  'SECTION_LINK',
  'SERIES',
  'UPCOMING',
  'VOD_FAVOURITES',
  'VOD_PLAYLIST',
  'VOD_RECOMMENDATIONS',
  'VOD_RESUME',
  'VOD_VIDEO',
  'WATCHLIST',
);
export type OriginalBucketType = keyof typeof OriginalBucketType;

/**
 * The types of rows that the client distinguishes. `transformBucketType` converts the service's types
 * to these.
 */
export const BucketType = stringEnum(
  'DATA_FEED',
  'DYNAMIC',
  'EPG',
  'EPG_NOW_NEXT',
  'LIST_OF_WATCHLISTS',
  'LIVE',
  'SEASONS',
  'SERIES',
  'SECTION_LINK',
  'VOD',
  'VOD_PLAYLIST',
  'WATCHLIST',
);
export type BucketType = keyof typeof BucketType;

export const RowTypes = stringEnum('BASIC', 'FEATURED', 'INLINE', 'GENERAL', 'SOCIAL');
export type RowTypes = keyof typeof RowTypes;
export const PlaylistImageTypes = stringEnum('POSTER', 'TITLE', 'NONE');
export type PlaylistImageTypes = keyof typeof PlaylistImageTypes;
export const DisplayMode = stringEnum('SHOW', 'HIDE');
export type DisplayMode = keyof typeof DisplayMode;
export const PlaylistTypes = stringEnum('BASIC', 'SEASON');
export type PlaylistTypes = keyof typeof PlaylistTypes;
export const PlaylistType = PlaylistTypes;
export const AllowanceState = stringEnum('ALLOWED', 'DISALLOWED');
export const ContentDownloadPermissions = stringEnum('ALLOWED', 'DISALLOWED');
export const FetchingKeys = {
  IS_FETCHING: 'isFetching',
  IS_FETCHING_NEXT: 'isFetchingNext',
} as const;
export const HeroDisplayMode = stringEnum('ENABLED', 'DISABLED');
export type HeroDisplayMode = keyof typeof HeroDisplayMode;
export const HorizontalAlignment = stringEnum('LEFT', 'CENTER', 'RIGHT');
export type HorizontalAlignment = keyof typeof HorizontalAlignment;
export const VerticalAlignment = stringEnum('TOP', 'MIDDLE', 'BOTTOM');
export type VerticalAlignment = keyof typeof VerticalAlignment;
export const AdProviderTypes = stringEnum('YOSPACE', 'DIRECT_MANIFEST');
export const SubtitleFormats = { VTT: 'vtt', SCC: 'scc', SRT: 'srt' } as const;

/** The types of content that the links in a hero can lead to. */
export const LinkTypes = stringEnum(
  'VOD',
  'LIVE',
  'NEWS_ITEM',
  'PLAYLIST',
  'WATCH_PLAYLIST',
  'WATCH_WATCHLIST',
  'EXTERNAL',
  'SECTION_LINK',
  'SEASON',
  'SERIES',
  'EPG',
  'PLUGIN',
  'VOD_SERIES',
  'VOD_SEASON',
);
export type LinkTypes = keyof typeof LinkTypes;

/** The values of `type` in a `CtaLink`, the target of a hero's button. */
export const CtaLinkTypes = {
  EXTERNAL: 'ExternalLink',
  CONTENT: 'ContentLink',
  ADD_TO_WATCHLIST: 'AddToWatchlistLink',
  ADD_TO_FAVOURITES: 'AddToFavouritesLink',
  SECTION: 'SectionNameLink',
} as const;
