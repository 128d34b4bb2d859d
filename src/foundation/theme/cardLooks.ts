import { Platform } from '../../platform/Platform';
import { type CardKind, getCardDimensions } from './cards';
import { fixedColors } from './colors';
import {
  playlistPlaceholder,
  posterPlaceholder,
  sectionPlaceholder,
  videoPlaceholder,
} from './images';
import type { ImageSource } from './imageUrls';
import { Styles } from './metrics';
import { getTheme, VIDEO_CARD_FULL_GRADIENT } from './theme';

export function getCardPlaceholder(kind: CardKind): ImageSource {
  if (kind.isPoster) return posterPlaceholder;
  if (kind.isPlaylist) return playlistPlaceholder;
  return kind.isSection ? sectionPlaceholder : videoPlaceholder;
}

/** Returns the properties that all video cards of a row have in common. */
export const getBaseVideoCardProps = (isPoster = false) => ({
  locale: Platform.lang,
  fullGradient: isPoster ? VIDEO_CARD_FULL_GRADIENT : getTheme().BLACK_GRADIENT,
  placeholder: getCardPlaceholder({ isPoster }),
  ...getCardDimensions({ isPoster }),
});

/**
 * Whether cards display their second image while they have the focus.
 * @public For cards with two images.
 */
export const shouldShowAltStatesOnFocus = () => true;

/**
 * Returns the style of the circle behind an icon. Pass true for a play icon: its triangle is moved a
 * little, so that it looks centred.
 */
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

const glow = (spread: number) => `0 0 ${Styles.GUTTER}px ${spread}px rgba(255, 255, 255, 0.4)`;

/**
 * The frame around the focused card. It's an outline, because a border would move the neighbouring
 * cards.
 */
export const focusFrame = {
  outlineWidth: Styles.BORDER,
  outlineStyle: 'solid',
  outlineColor: fixedColors.WHITE_COLOR,
  borderRadius: Styles.BORDER_RADIUS_BIG,
  boxShadow: glow(Styles.GUTTER_SMALLER),
} as const;

/**
 * The frame around the focused card in a row, as a separate view. With an outline on each card, the
 * browser would render the frames of all rows again whenever the focus moves to another row.
 */
export const rowFocusFrame = {
  // Leave a small distance, so that the frame doesn't cover the card's image.
  inset: -(Styles.BORDER_BIG + Styles.BORDER),
  borderWidth: Styles.BORDER,
  borderColor: fixedColors.WHITE_COLOR,
  borderRadius: Styles.BORDER_RADIUS_BIGGER + Styles.BORDER,
  boxShadow: glow(Styles.GUTTER_SMALLER - Styles.BORDER),
} as const;
