import { stringEnum } from '../../foundation/stringEnum';

/** The panels that the player can open. */
export const OVERLAY_TYPE = stringEnum('ANNOTATIONS', 'EPG', 'SUBEVENTS', 'NONE', 'WATCHLIST');
