import { stringEnum } from '../../foundation/stringEnum';

/** The panels that the player can open. `NONE` means that no panel is open. */
export const OVERLAY_TYPE = stringEnum('ANNOTATIONS', 'EPG', 'SUBEVENTS', 'NONE', 'WATCHLIST');
