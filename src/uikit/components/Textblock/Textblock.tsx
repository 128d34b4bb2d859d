/*
 * Renders body text in the theme's secondary font, with a shadow and optional overrides for size,
 * weight, colour and line height.
 */
import type { TextStyle } from 'react-native';
import { fixedColors } from '../../../foundation/theme/colors';
import { Text } from '../../../platform/Text';
import { textShadow } from '../../metrics';
import { useKitTheme } from '../../theme';

interface Props {
  text?: string;
  fontSizeMultiplier?: number;
  lineHeightMultiplier?: number;
  fontWeight?: TextStyle['fontWeight'];
  color?: string;
  /** Maximum number of lines. A longer text ends with an ellipsis. */
  numberOfLines?: number;
  testID?: string;
}

export function Textblock(props: Props) {
  const { fontSizeMultiplier = 1, lineHeightMultiplier = 1, numberOfLines, testID } = props;
  // These defaults replace only undefined, so a caller can pass on a missing attribute as it is.
  const { fontWeight = 400, color = fixedColors.WHITE_COLOR } = props;
  const { fonts, paragraphFontSize } = useKitTheme();
  // The line height builds on the scaled font size: a theme size of 20 gives lines of 26, and a
  // lineHeightMultiplier of 1.5 makes them 39.
  const fontSize = fontSizeMultiplier * paragraphFontSize;
  const look = {
    ...textShadow,
    color,
    fontFamily: fonts.secondaryName,
    fontSize,
    fontWeight,
    lineHeight: lineHeightMultiplier * fontSize * 1.3,
  };
  return (
    <Text numberOfLines={numberOfLines} testID={testID} style={look}>
      {props.text}
    </Text>
  );
}
