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
   * Heard as a heading: 1 names a screen or a panel, as a `heading` does, 2 a part of it. With 0 it
   * only looks like one.
   */
  level?: 0 | 1 | 2;
}

function createLooks() {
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

// Start-up loads this file before it has the realm's fonts, but writes nothing until then.
let looks: ReturnType<typeof createLooks> | undefined;

/** Text in the realm's fonts and colours. */
export const Text = memo(function Text({ heading, subheading, style, ...props }: Props) {
  looks ??= createLooks();
  const look = (heading && looks.heading) || (subheading && looks.subheading) || looks.text;
  const { level = heading && 1, ...plain } = props;
  if (!level) return <SetText style={[look, style]} {...plain} />;
  const titleId = use(DialogTitleId);
  return (
    <SetText
      id={level === 1 ? titleId : undefined}
      role="heading"
      aria-level={level}
      style={[look, style]}
      {...plain}
    />
  );
});
