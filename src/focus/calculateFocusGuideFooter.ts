import { Styles } from '../foundation/theme/metrics';

const ROWS_PER_PAGE = 3;

/**
 * Returns the height of the empty space below the last row of a page with fewer than three rows. A
 * focus guide can fill this space.
 */
export const calculateFocusGuideFooter = (rows: number): number =>
  rows < ROWS_PER_PAGE ? (ROWS_PER_PAGE - rows) * (Styles.CARD_HEIGHT + Styles.GUTTER_LARGE) : 0;
