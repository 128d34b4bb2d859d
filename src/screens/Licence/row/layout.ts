import { em, Styles } from '../../../foundation/theme/metrics';
import type { LicenceEntry } from '../../../lib/store/licence/model';

export const GAP = Styles.GUTTER_BIG;
const MIN_CARD_WIDTH = em(15);
const MAX_CARD_WIDTH = em(26);
/** Visible fraction of the last card if not all cards fit. It shows that the row continues. */
const VISIBLE_FRACTION = 0.3;

/**
 * Returns the width of a plan's card in pixels. The cards share the available width, up to a maximum
 * width per card. If not all cards fit, the last visible one is cut off, which shows that the row
 * continues.
 */
export function getCardWidth(availableWidth: number, count: number): number {
  const fitting = Math.floor((availableWidth + GAP) / (MIN_CARD_WIDTH + GAP));
  if (count > fitting)
    return Math.floor((availableWidth - fitting * GAP) / (fitting + VISIBLE_FRACTION));
  return Math.floor(Math.min(MAX_CARD_WIDTH, (availableWidth + GAP) / Math.max(count, 1) - GAP));
}

const { LICENCES_ITEM_HEIGHT, LICENCES_ITEM_HEIGHT_SHORT, DEVICE_HEIGHT } = Styles;
/**
 * Approximate number of characters that fit into the description of a low card. Longer descriptions
 * need high cards.
 */
const MAX_SHORT_TEXT_LENGTH = 100;
/** Height of everything above and below the plans on the account screen, in pixels. */
const SURROUNDING_HEIGHT = em(12.5);

const LOW_HEIGHT = Math.min(LICENCES_ITEM_HEIGHT_SHORT, DEVICE_HEIGHT / 2);
const HIGH_HEIGHT = Math.min(LICENCES_ITEM_HEIGHT, DEVICE_HEIGHT - SURROUNDING_HEIGHT);

/**
 * Returns the height of all cards in the row. The cards are high if a plan has a long description,
 * unless `isShort` is set.
 */
export function getCardHeight(plans: LicenceEntry[], isShort: boolean): number {
  const hasShortTexts = plans.every(
    ({ licence }) => (licence.description?.length ?? 0) <= MAX_SHORT_TEXT_LENGTH,
  );
  return isShort || hasShortTexts ? LOW_HEIGHT : HIGH_HEIGHT;
}

const { DEVICE_WIDTH, SIDEBAR_EXPANDED, GUTTER, GUTTER_SMALL, GUTTER_LARGE } = Styles;

const createLayout = (margin: number, menuWidth: number, align: 'center' | 'flex-start') => ({
  /** The width that is available for all cards together. */
  width: DEVICE_WIDTH - menuWidth - 2 * margin,
  row: { paddingHorizontal: margin, justifyContent: align },
  column: { paddingHorizontal: margin, alignItems: align },
});
export type RowLayout = ReturnType<typeof createLayout>;

/** The layouts for a row of plans or credit cards. */
export const layouts = {
  /** On a screen without a menu, the plans are centred. */
  page: createLayout(GUTTER_LARGE, 0, 'center'),
  /** On the account screen, the plans are beside the menu and aligned with the start of the heading. */
  account: createLayout(GUTTER, SIDEBAR_EXPANDED + GUTTER_SMALL, 'flex-start'),
};
