import type { Ref } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';
import { Icon } from '../../../../../components/icons/Icon';
import { IconName } from '../../../../../components/icons/iconNames';
import { Text } from '../../../../../components/Text';
import { FocusableElement } from '../../../../../focus/FocusableElement';
import { em, Styles } from '../../../../../foundation/theme/metrics';
import { getTheme } from '../../../../../foundation/theme/theme';
import type { NextFocus } from '../../../../../platform/Touchable';

/** The properties that a `ChoiceColumn` passes to each of its rows. */
export interface RowFocusProps extends NextFocus {
  focusKey: string;
  /** Ref for the selected row. The left and right keys lead to this row from the other columns. */
  selectedRowRef: Ref<View>;
}

interface Props extends RowFocusProps {
  text: string;
  isActive: boolean;
  hasTick?: boolean;
  font?: TextStyle;
  onPress?(): void;
  onFocus?(): void;
}

/**
 * Height of a row, in pixels. It is limited so that nine rows and a button also fit on small screens.
 */
export const ROW_HEIGHT = Math.min(Styles.BUTTON_HEIGHT, Styles.DEVICE_HEIGHT / 18);

export function ChoiceRow(props: Props) {
  const { text, isActive, hasTick = isActive, font, onPress, onFocus } = props;
  const { selectedRowRef, focusKey, nextFocusUp, nextFocusDown } = props;
  const { BLACK_COLOR, WHITE_COLOR, TEXT_COLOR } = getTheme();
  return (
    <FocusableElement
      {...{ focusKey, nextFocusUp, nextFocusDown }}
      focusableRef={isActive ? selectedRowRef : undefined}
      accessibilityLabel={text}
      isFocusRestorable={false}
      disableZoom
      onEnterPress={onPress}
      onFocusChange={(focused) => focused && onFocus?.()}
      containerStyle={styles.container}
    >
      {(focused) => (
        <View style={[styles.row, focused && { backgroundColor: WHITE_COLOR }]}>
          <Text
            numberOfLines={1}
            style={[
              styles.text,
              { color: focused ? BLACK_COLOR : isActive ? WHITE_COLOR : TEXT_COLOR },
              isActive && styles.active,
              font,
            ]}
          >
            {text}
          </Text>
          {hasTick && (
            <Icon
              name={IconName.TICK}
              width={20}
              height={20}
              viewBox="-1 -3 19 19"
              style={styles.tick}
              fill={focused ? BLACK_COLOR : WHITE_COLOR}
            />
          )}
        </View>
      )}
    </FocusableElement>
  );
}

const styles = StyleSheet.create({
  container: { height: 'auto' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: ROW_HEIGHT,
    paddingHorizontal: Styles.GUTTER_MEDIUM,
    borderRadius: em(0.4),
  },
  // Don't let the text fill the row. Otherwise, an Arabic name in an English menu would begin at the
  // right end of the row.
  text: { flexShrink: 1, marginEnd: Styles.GUTTER_SMALL },
  tick: { marginStart: 'auto' },
  active: { fontWeight: '300' },
});
