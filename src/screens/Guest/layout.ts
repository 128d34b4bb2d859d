import { Styles } from '../../foundation/theme/metrics';

const { DEVICE_WIDTH, GUEST_SCHEDULE_SIDEBAR_WIDTH, GUEST_SCHEDULE_CARD_WIDTH } = Styles;

/**
 * Distance between the content of the welcome screen and the left and right edges of the television's
 * screen, in pixels.
 */
export const INSET = DEVICE_WIDTH < Styles.WIDTH_1080P ? Styles.GUTTER_LARGE : Styles.GUTTER_XLARGE;

const availableWidth = DEVICE_WIDTH - 2 * INSET - GUEST_SCHEDULE_SIDEBAR_WIDTH - Styles.GUTTER_BIG;
export const SCHEDULE_WIDTH = Math.min(GUEST_SCHEDULE_CARD_WIDTH, availableWidth);

/** Scale of the images, which is less than 1 if the screen has no space for a card of full width. */
const scale = SCHEDULE_WIDTH / GUEST_SCHEDULE_CARD_WIDTH;
export const IMAGE_WIDTH = scale * Styles.GUEST_SCHEDULE_CARD_IMAGE_WIDTH_FOCUSED;
export const IMAGE_HEIGHT = scale * Styles.GUEST_SCHEDULE_CARD_IMAGE_HEIGHT_FOCUSED;

/**
 * Font size of a countdown in pixels, small enough for the days, hours, minutes and seconds to fit on
 * the image of a card.
 */
export const COUNTDOWN_FONT_SIZE = scale * Styles.FONT_SIZE;
export const TITLE_SIZE = scale < 1 ? Styles.FONT_SIZE_BIG : Styles.FONT_SIZE_BIGGER;

/** Size of an image without the focus, relative to a focused one. */
export const UNFOCUSED_SCALE =
  Styles.GUEST_SCHEDULE_CARD_IMAGE_WIDTH / Styles.GUEST_SCHEDULE_CARD_IMAGE_WIDTH_FOCUSED;
