import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { profilePlaceholderBlue, profilePlaceholderRed } from '../../../foundation/theme/images';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { isWebBased } from '../../../platform/detection';
import { textDirection } from '../../../platform/textDirection';
import type { FightCorner } from './bouts';

/** How wide the cards are. */
export const containerWidth = Styles.DEVICE_WIDTH * (isWebBased ? 0.364 : 0.4);

/** Small screens have larger letters, for which the cards are too narrow. */
const letter = Math.min(Styles.FONT_SIZE, containerWidth / 26);

export const FontSizes = {
  BIG: 1.25 * letter,
  NORMAL: letter,
  SMALL: 0.85 * letter,
  SMALLER: 0.75 * letter,
};

/** A line of the tale of the tape, whatever is written in it. */
export const TAPE_LINE = 1.2 * FontSizes.NORMAL;

const { WHITE_COLOR, TEXT_COLOR, TEXT_TRANSFORM, SECONDARY_FONT } = getTheme();
export const tapeTexts = StyleSheet.create({
  fighter: { color: WHITE_COLOR, fontSize: FontSizes.SMALL, lineHeight: TAPE_LINE },
  label: {
    color: TEXT_COLOR,
    fontFamily: SECONDARY_FONT,
    fontSize: FontSizes.SMALLER,
    lineHeight: TAPE_LINE,
    textAlign: 'center',
    textTransform: TEXT_TRANSFORM,
  },
});

interface CornerLook {
  /** For a fighter without a picture. */
  placeholder: string;
  /** Texts are aligned to the middle of the card. */
  text: TextStyle;
  /** Pictures pass into the card towards its middle. */
  picture: ViewStyle;
}

const lookFacing = (side: 'left' | 'right', { uri }: { uri: string }): CornerLook => ({
  placeholder: uri,
  text: { textAlign: side },
  picture: { mask: `linear-gradient(to ${side}, black 50%, transparent)` } as ViewStyle,
});

const [red, blue] = textDirection.isRightToLeft
  ? (['left', 'right'] as const)
  : (['right', 'left'] as const);

export const cornerLooks: Record<FightCorner, CornerLook> = {
  red: lookFacing(red, profilePlaceholderRed),
  blue: lookFacing(blue, profilePlaceholderBlue),
};
