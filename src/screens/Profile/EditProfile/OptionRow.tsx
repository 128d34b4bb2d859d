import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { FocusableElement, type FocusableElementProps } from '../../../focus/FocusableElement';
import { $fade } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

interface Props
  extends Pick<
    FocusableElementProps,
    'focusKey' | 'forceFocus' | 'isFocusRestorable' | 'onEnterPress'
  > {
  /** The translated name of the row. */
  name: string;
  /** The value, which screen readers announce after the name. `children` displays it. */
  text?: string;
  /**
   * Renders the value. Its colour depends on whether the row has the focus, so that the value is
   * legible.
   */
  children?(color: string): ReactNode;
}

/**
 * A row with a name and a value, which works as a button. Used for the fields of a profile and their
 * options.
 */
export const OptionRow = ({ name, text, children, ...control }: Props) => (
  <FocusableElement {...control} accessibilityLabel={text ? `${name}, ${text}` : name} disableZoom>
    {(focused) => (
      <View style={[styles.row, focused && styles.focused]}>
        <Text
          numberOfLines={1}
          style={[styles.name, { color: focused ? BLACK_COLOR : WHITE_COLOR }]}
        >
          {name}
        </Text>
        {children?.(focused ? BLACK_COLOR : TEXT_COLOR)}
      </View>
    )}
  </FocusableElement>
);

const { WHITE_COLOR, BLACK_COLOR, TEXT_COLOR } = getTheme();

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: Styles.GUTTER_BIG,
    // On a low screen, reduce the height, so that all fields of a profile fit.
    height: Math.min(em(3.5), Styles.DEVICE_HEIGHT / 11),
    paddingHorizontal: Styles.PADDING,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: $fade(WHITE_COLOR, 0.93),
  },
  focused: { backgroundColor: WHITE_COLOR },
  name: { flexShrink: 1, fontSize: Styles.FONT_SIZE_BIG },
});
