import { Styles } from '../foundation/theme/metrics';

const ROWS_PER_PAGE = 3;

/**
 * Returns the height of the empty space below the rows of a page, which a focus guide can fill. Pages
 * with three or more rows have no empty space.
 */
export const calculateFocusGuideFooter = (rows: number): number =>
  rows < ROWS_PER_PAGE ? (ROWS_PER_PAGE - rows) * (Styles.CARD_HEIGHT + Styles.GUTTER_LARGE) : 0;
