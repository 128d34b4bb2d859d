import { Styles } from './metrics';

const { CARD_WIDTH, SECTION_CARD_WIDTH, GUTTER } = Styles;
const besideSidebar = Styles.DEVICE_WIDTH - Styles.SIDEBAR_EXPANDED - 2 * GUTTER;

export const CARDS_PER_ROW = Math.floor(
  (Styles.DEVICE_WIDTH - Styles.SIDEBAR_COLLAPSED - 2 * GUTTER) /
    (CARD_WIDTH + Styles.GUTTER_SMALLER),
);
export const ACCOUNT_PAGE_CARDS_PER_ROW = Math.floor(
  besideSidebar / (CARD_WIDTH + Styles.GUTTER_BIG),
);
export const ACCOUNT_CARDS_PER_PAGE = 4 * ACCOUNT_PAGE_CARDS_PER_ROW;
export const PARTITIONS_PAGE_CARDS_PER_ROW = Math.floor(
  besideSidebar / (Styles.CARD_WIDTH_SMALLER + 2 * GUTTER),
);
/**
 * Number of cards that a row loads at a time: two more than fit on the screen, so that the row doesn't
 * end at the edge of the screen.
 */
export const SECTION_CARDS_PER_ROW =
  Math.floor(
    (Styles.DEVICE_WIDTH - Styles.GUTTER_LARGE) / (SECTION_CARD_WIDTH + Styles.GUTTER_BIG),
  ) + 2;

export interface CardKind {
  isPlaylist?: boolean;
  isVODPlaylist?: boolean;
  isPoster?: boolean;
  isSection?: boolean;
  isEPG?: boolean;
}

export const getImageHeight = (width: number, isPoster = false): number =>
  isPoster ? width * 1.4 : (width * 9) / 16;

export function getCardDimensions(kind: CardKind) {
  if (kind.isSection) return { width: SECTION_CARD_WIDTH, height: SECTION_CARD_WIDTH };

  let width = CARD_WIDTH;
  let height = getImageHeight(CARD_WIDTH);
  if (kind.isPlaylist) height = (CARD_WIDTH * 11) / 10;
  if (kind.isVODPlaylist) height = (CARD_WIDTH * 11) / 13;
  if (kind.isEPG) width = Styles.CARD_WIDTH_WIDE;
  if (kind.isPoster) {
    width = SECTION_CARD_WIDTH;
    height = getImageHeight(width, true);
  }
  return { width: Math.floor(width), height: Math.floor(height) };
}
