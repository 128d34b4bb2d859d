import { sameNames } from '../../foundation/sameNames';

/** What can be opened beside a video. */
export const OVERLAY_TYPE = sameNames('ANNOTATIONS', 'EPG', 'SUBEVENTS', 'NONE', 'WATCHLIST');
