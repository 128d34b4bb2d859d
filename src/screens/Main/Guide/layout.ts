import { em, Styles } from '../../../foundation/theme/metrics';
import { HALF_HOUR } from '../../../localisation/dates';

/** How the time of the guide becomes width: its rows show two hours, in slots of half an hour. */

export const TOTAL_TIME_SLOTS = 4;
/** The length of every window, and how far one move leads. */
export const TIME_RANGE_TO_PAGINATE = TOTAL_TIME_SLOTS * HALF_HOUR;

export const EPG_CHANNEL_HEIGHT = em(7);
export const EPG_CHANNEL_LOGO_WIDTH = em(7);
export const EPG_BOUNDARY_ARROW_WIDTH = em(2);
export const EPG_TIMEBAR_HEIGHT = em(1.6);

/** From where a row begins to its programmes: the logo between its margins, then the arrow back. */
export const EPG_MARGIN_LEFT =
  2 * Styles.GUTTER_BIG + EPG_CHANNEL_LOGO_WIDTH + EPG_BOUNDARY_ARROW_WIDTH;
export const EPG_CONTAINER_WIDTH =
  Styles.DEVICE_WIDTH -
  Styles.SIDEBAR_COLLAPSED -
  EPG_MARGIN_LEFT -
  EPG_BOUNDARY_ARROW_WIDTH -
  Styles.GUTTER_SMALL;
export const EPG_TIMESLOT_WIDTH = EPG_CONTAINER_WIDTH / TOTAL_TIME_SLOTS;
export const EPG_WIDTH = TOTAL_TIME_SLOTS * EPG_TIMESLOT_WIDTH;

/** Which way the guide is paged. */
export const TimeSelectHandlerAction = { NEXT: 0, PREV: 1 } as const;
