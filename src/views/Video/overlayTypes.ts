import { sameNames } from '../../foundation/sameNames';

/** The panels that the player can open. */
export const OVERLAY_TYPE = sameNames('ANNOTATIONS', 'EPG', 'SUBEVENTS', 'NONE', 'WATCHLIST');
