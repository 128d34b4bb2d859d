/*
 * Renders the heading of a page in white with a shadow, announced to assistive technology as a
 * level 1 heading.
 */
import { fixedColors } from '../../../foundation/theme/colors';
import { Text } from '../../../platform/Text';
import { textShadow } from '../../metrics';
import { useKitTheme } from '../../theme';

interface Props {
  text?: string;
  fontSizeMultiplier?: number;
  /** Maximum number of lines. A longer text ends with an ellipsis. */
  numberOfLines?: number;
  testID?: string;
}

export function Heading({ text, fontSizeMultiplier = 1, numberOfLines, testID }: Props) {
  const { fonts, primaryHeadingFontSize } = useKitTheme();
  const fontSize = fontSizeMultiplier * primaryHeadingFontSize;
  const look = {
    ...textShadow,
    color: fixedColors.WHITE_COLOR,
    fontFamily: fonts.primaryName,
    fontSize,
    lineHeight: 1.2 * fontSize,
  };
  return (
    <Text role="heading" aria-level={1} numberOfLines={numberOfLines} testID={testID} style={look}>
      {text}
    </Text>
  );
}
