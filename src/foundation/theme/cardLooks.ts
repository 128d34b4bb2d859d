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

/** What all video cards of a row have in common. */
export const getBaseVideoCardProps = (isPoster = false) => ({
  locale: Platform.lang,
  fullGradient: isPoster ? VIDEO_CARD_FULL_GRADIENT : getTheme().BLACK_GRADIENT,
  placeholder: getCardPlaceholder({ isPoster }),
  ...getCardDimensions({ isPoster }),
});

/**
 * Cards show their other picture while they have the focus.
 * @public For cards that have two.
 */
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

const glow = (spread: number) => `0 0 ${Styles.GUTTER}px ${spread}px rgba(255, 255, 255, 0.4)`;

/** Around the card that has the focus. Not a border, which would push the neighbours aside. */
export const focusFrame = {
  outlineWidth: Styles.BORDER,
  outlineStyle: 'solid',
  outlineColor: fixedColors.WHITE_COLOR,
  borderRadius: Styles.BORDER_RADIUS_BIG,
  boxShadow: glow(Styles.GUTTER_SMALLER),
} as const;

/**
 * The same as a view of its own, a little off the card so that the picture is whole. With outlines,
 * the browser would paint the frames of all rows whenever the focus goes to another row.
 */
export const rowFocusFrame = {
  inset: -(Styles.BORDER_BIG + Styles.BORDER),
  borderWidth: Styles.BORDER,
  borderColor: fixedColors.WHITE_COLOR,
  borderRadius: Styles.BORDER_RADIUS_BIGGER + Styles.BORDER,
  boxShadow: glow(Styles.GUTTER_SMALLER - Styles.BORDER),
} as const;
