import { sameNames, type ValueOf } from '../../foundation/sameNames';

/** What can be opened beside a video. */
export const OVERLAY_TYPE = sameNames('ANNOTATIONS', 'EPG', 'SUBEVENTS', 'NONE', 'WATCHLIST');
export type OverlayType = ValueOf<typeof OVERLAY_TYPE>;
