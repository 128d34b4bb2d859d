import { Styles } from '../foundation/theme/metrics';

const ROWS_PER_PAGE = 3;

/**
 * Returns the height of the empty space below a page with fewer than three rows. Pages whose rows are
 * separate lists pass it to the last row as `lastFocusGuideHeight`.
 */
export const calculateFocusGuideFooter = (rows: number): number =>
  rows < ROWS_PER_PAGE ? (ROWS_PER_PAGE - rows) * (Styles.CARD_HEIGHT + Styles.GUTTER_LARGE) : 0;
