import { em, Styles } from '../../../foundation/theme/metrics';
import { HALF_HOUR } from '../../../localisation/dates';

export const TOTAL_TIME_SLOTS = 4;
/**
 * Length of the period that the guide displays, in milliseconds. The buttons for earlier and later
 * hours move the guide by this length.
 */
export const TIME_RANGE_TO_PAGINATE = TOTAL_TIME_SLOTS * HALF_HOUR;

export const EPG_CHANNEL_HEIGHT = em(7);
export const EPG_CHANNEL_LOGO_WIDTH = em(7);
export const EPG_BOUNDARY_ARROW_WIDTH = em(2);
export const EPG_TIMEBAR_HEIGHT = em(1.6);

/**
 * Distance from the start of a row to its programmes, in pixels: the logo with its margins, and the
 * button for earlier hours.
 */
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

/** Direction in which the guide moves to other hours. */
export const TimeSelectHandlerAction = { NEXT: 0, PREV: 1 } as const;
