import { Styles } from '../../foundation/theme/metrics';

const { DEVICE_WIDTH, GUEST_SCHEDULE_SIDEBAR_WIDTH, GUEST_SCHEDULE_CARD_WIDTH } = Styles;

/** Between the edges of the screen and what stands on the page. */
export const INSET = DEVICE_WIDTH < Styles.WIDTH_1080P ? Styles.GUTTER_LARGE : Styles.GUTTER_XLARGE;

const room = DEVICE_WIDTH - 2 * INSET - GUEST_SCHEDULE_SIDEBAR_WIDTH - Styles.GUTTER_BIG;
export const SCHEDULE_WIDTH = Math.min(GUEST_SCHEDULE_CARD_WIDTH, room);

/** On a small screen the pictures leave the texts their room. */
const share = SCHEDULE_WIDTH / GUEST_SCHEDULE_CARD_WIDTH;
export const PICTURE_WIDTH = share * Styles.GUEST_SCHEDULE_CARD_IMAGE_WIDTH_FOCUSED;
export const PICTURE_HEIGHT = share * Styles.GUEST_SCHEDULE_CARD_IMAGE_HEIGHT_FOCUSED;

/** Four units of a countdown fit on a picture. */
export const FIGURE_SIZE = share * Styles.FONT_SIZE;
export const TITLE_SIZE = share < 1 ? Styles.FONT_SIZE_BIG : Styles.FONT_SIZE_BIGGER;

/** How large a picture is without the focus. */
export const RESTING_SCALE =
  Styles.GUEST_SCHEDULE_CARD_IMAGE_WIDTH / Styles.GUEST_SCHEDULE_CARD_IMAGE_WIDTH_FOCUSED;
