import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { profilePlaceholderBlue, profilePlaceholderRed } from '../../../foundation/theme/images';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { isWebBased } from '../../../platform/detection';
import { textDirection } from '../../../platform/textDirection';
import type { FightCorner } from './bouts';

/** Width of the cards for bouts, in pixels. */
export const containerWidth = Styles.DEVICE_WIDTH * (isWebBased ? 0.364 : 0.4);

/**
 * Base font size of the cards for bouts, in pixels. On small screens, the client's font is too large
 * for these cards.
 */
const baseFontSize = Math.min(Styles.FONT_SIZE, containerWidth / 26);

export const FontSizes = {
  BIG: 1.25 * baseFontSize,
  NORMAL: baseFontSize,
  SMALL: 0.85 * baseFontSize,
  SMALLER: 0.75 * baseFontSize,
};

/**
 * Line height of all statistics, in pixels. It is the same for values and labels, so that they are
 * aligned despite different font sizes.
 */
export const TAPE_LINE_HEIGHT = 1.2 * FontSizes.NORMAL;

const { WHITE_COLOR, TEXT_COLOR, TEXT_TRANSFORM, SECONDARY_FONT } = getTheme();
export const tapeTexts = StyleSheet.create({
  fighter: { color: WHITE_COLOR, fontSize: FontSizes.SMALL, lineHeight: TAPE_LINE_HEIGHT },
  label: {
    color: TEXT_COLOR,
    fontFamily: SECONDARY_FONT,
    fontSize: FontSizes.SMALLER,
    lineHeight: TAPE_LINE_HEIGHT,
    textAlign: 'center',
    textTransform: TEXT_TRANSFORM,
  },
});

interface CornerStyle {
  /** URL of the image for a fighter without a photo. */
  placeholder: string;
  /** Aligns texts towards the middle of the card. */
  text: TextStyle;
  /** Fades a photo out towards the middle of the card. */
  picture: ViewStyle;
}

const createCornerStyle = (side: 'left' | 'right', { uri }: { uri: string }): CornerStyle => ({
  placeholder: uri,
  text: { textAlign: side },
  picture: { mask: `linear-gradient(to ${side}, black 50%, transparent)` } as ViewStyle,
});

const [red, blue] = textDirection.isRightToLeft
  ? (['left', 'right'] as const)
  : (['right', 'left'] as const);

export const cornerStyles: Record<FightCorner, CornerStyle> = {
  red: createCornerStyle(red, profilePlaceholderRed),
  blue: createCornerStyle(blue, profilePlaceholderBlue),
};
