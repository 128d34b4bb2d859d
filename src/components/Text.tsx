import type { TextProps } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { Text as SetText } from '../platform/Text';

interface Props extends TextProps {
  heading?: boolean;
  subheading?: boolean;
}

function lookOf({ heading, subheading }: Props) {
  const { WHITE_COLOR, TEXT_COLOR, PRIMARY_FONT, SECONDARY_FONT } = getTheme();
  if (heading) {
    return {
      color: WHITE_COLOR,
      fontFamily: PRIMARY_FONT,
      fontSize: Styles.FONT_SIZE_TITLE,
      paddingBottom: Styles.PADDING_SMALL,
    };
  }
  if (subheading) {
    return {
      color: WHITE_COLOR,
      fontFamily: SECONDARY_FONT,
      fontSize: Styles.FONT_SIZE,
      paddingBottom: Styles.PADDING_SMALL,
    };
  }
  return { color: TEXT_COLOR, fontFamily: PRIMARY_FONT, fontSize: Styles.FONT_SIZE };
}

/** Text in the realm's fonts and colours. */
export function Text({ heading, subheading, style, ...props }: Props) {
  return <SetText style={[lookOf({ heading, subheading }), style]} {...props} />;
}
