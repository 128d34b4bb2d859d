import { fixedColors } from '../../../foundation/theme/colors';
import { Text } from '../../../platform/Text';
import { unitOf } from '../../metrics';
import { useKitTheme } from '../../theme';

interface Props {
  text?: string;
  fontSizeMultiplier?: number;
  /** Test ID of the parent component, to which "_duration" is added. */
  testID?: string;
}

/** A short text, such as a duration, beside a progress bar or a live indicator. */
export function DurationText({ text, fontSizeMultiplier = 1, testID }: Props) {
  const theme = useKitTheme();
  if (!text) return null;
  const fontSize = fontSizeMultiplier * theme.paragraphFontSize;
  const look = {
    marginStart: 12 * unitOf(theme),
    color: fixedColors.WHITE_COLOR,
    fontFamily: theme.fonts.secondaryName,
    fontSize,
    lineHeight: fontSize,
  };
  return (
    <Text testID={testID && `${testID}_duration`} style={look}>
      {text}
    </Text>
  );
}
