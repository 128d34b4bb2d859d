import { Styles } from '../foundation/theme/metrics';

const ROWS_PER_PAGE = 3;

/**
 * Returns the height of the empty space below a page with fewer than three rows. The last row of such a
 * page can fill this space with a focus guide, see `lastFocusGuideHeight`.
 */
export const calculateFocusGuideFooter = (rows: number): number =>
  rows < ROWS_PER_PAGE ? (ROWS_PER_PAGE - rows) * (Styles.CARD_HEIGHT + Styles.GUTTER_LARGE) : 0;
