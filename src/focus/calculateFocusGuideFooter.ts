import { Styles } from '../foundation/theme/metrics';

const FULL_PAGE = 3;

/**
 * The height that is left below a page of few rows: `lastFocusGuideHeight` of its last row, for pages
 * whose rows are lists of their own.
 */
export const calculateFocusGuideFooter = (rows: number): number =>
  rows < FULL_PAGE ? (FULL_PAGE - rows) * (Styles.CARD_HEIGHT + Styles.GUTTER_LARGE) : 0;
