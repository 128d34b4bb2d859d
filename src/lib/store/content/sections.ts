/** The sections that every tenant has; others are named by the platform. */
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

/** Where the platform keeps content. */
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
