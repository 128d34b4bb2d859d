import { memo, use } from 'react';
import { StyleSheet, type TextProps } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { DialogTitleId } from '../platform/DialogView';
import { Text as SetText } from '../platform/Text';

interface Props extends TextProps {
  heading?: boolean;
  subheading?: boolean;
  /**
   * Heading level for screen readers: 1 for a screen or a panel, 2 for a section, and 0 for a text that
   * only looks like a heading.
   */
  level?: 0 | 1 | 2;
}

function createStyles() {
  const { WHITE_COLOR, TEXT_COLOR, PRIMARY_FONT, SECONDARY_FONT } = getTheme();
  return StyleSheet.create({
    text: { color: TEXT_COLOR, fontFamily: PRIMARY_FONT, fontSize: Styles.FONT_SIZE },
    heading: {
      color: WHITE_COLOR,
      fontFamily: PRIMARY_FONT,
      fontSize: Styles.FONT_SIZE_TITLE,
      paddingBottom: Styles.PADDING_SMALL,
    },
    subheading: {
      color: WHITE_COLOR,
      fontFamily: SECONDARY_FONT,
      fontSize: Styles.FONT_SIZE,
      paddingBottom: Styles.PADDING_SMALL,
    },
  });
}

// Create the styles when the first text is rendered: the realm's fonts aren't known yet when this file
// is loaded.
let styles: ReturnType<typeof createStyles> | undefined;

export const Text = memo(function Text({ heading, subheading, style, ...props }: Props) {
  styles ??= createStyles();
  const baseStyle = (heading && styles.heading) || (subheading && styles.subheading) || styles.text;
  const { level = heading && 1, ...plain } = props;
  if (!level) return <SetText style={[baseStyle, style]} {...plain} />;
  const titleId = use(DialogTitleId);
  return (
    <SetText
      id={level === 1 ? titleId : undefined}
      role="heading"
      aria-level={level}
      style={[baseStyle, style]}
      {...plain}
    />
  );
});
