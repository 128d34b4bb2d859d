import { Platform } from '../../platform/Platform';
import {
  playlistPlaceholder,
  posterPlaceholder,
  sectionPlaceholder,
  videoPlaceholder,
} from './images';
import type { ImageSource } from './imageUrls';
import { Styles } from './metrics';
import { getTheme, VIDEO_CARD_FULL_GRADIENT } from './theme';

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
/** Two more than fit, so that a row never ends at the edge of the screen. */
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

export function getCardPlaceholder(kind: CardKind): ImageSource {
  if (kind.isPoster) return posterPlaceholder;
  if (kind.isPlaylist) return playlistPlaceholder;
  return kind.isSection ? sectionPlaceholder : videoPlaceholder;
}

/** What all video cards of a row have in common. */
export const getBaseVideoCardProps = (isPoster = false) => ({
  locale: Platform.lang,
  fullGradient: isPoster ? VIDEO_CARD_FULL_GRADIENT : getTheme().BLACK_GRADIENT,
  placeholder: getCardPlaceholder({ isPoster }),
  ...getCardDimensions({ isPoster }),
});

/** Cards show their other picture while they have the focus. */
export const shouldShowAltStatesOnFocus = () => true;

/** The round disc under an icon. The play triangle looks centred when it stands a little off. */
export function getIconActionWrapperStyle(isStarted: boolean) {
  const size = 2.5 * Styles.ICON_SIZE;
  return {
    width: size,
    height: size,
    borderRadius: size / 2,
    paddingStart: isStarted ? 3 : 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: getTheme().BLACK_TRANSLUCENT,
  } as const;
}
