import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../../../../components/icons/Icon';
import { IconName } from '../../../../../components/icons/iconNames';
import { Text } from '../../../../../components/Text';
import { FocusableElement } from '../../../../../focus/FocusableElement';
import { em, Styles } from '../../../../../foundation/theme/metrics';
import { getTheme } from '../../../../../foundation/theme/theme';

interface Props {
  text: string;
  focusKey: string;
  isActive: boolean;
  hasTick?: boolean;
  fontFamily?: string;
  /** Gets the row while it is the active one. */
  activeRow?: Ref<View>;
  onPress?(): void;
  onFocus?(): void;
}

export const ROW_HEIGHT = Styles.BUTTON_HEIGHT;

/** One of some things to choose from, below each other. */
export function ChoiceRow(props: Props) {
  const { text, focusKey, isActive, hasTick = isActive, fontFamily } = props;
  const { activeRow, onPress, onFocus } = props;
  const { BLACK_COLOR, WHITE_COLOR, TEXT_COLOR } = getTheme();
  return (
    <FocusableElement
      focusKey={focusKey}
      focusableRef={isActive ? activeRow : undefined}
      accessibilityLabel={text}
      isFocusRestorable={false}
      disableZoom
      onEnterPress={onPress}
      onFocusChange={(focused) => focused && onFocus?.()}
      containerStyle={styles.place}
    >
      {(focused) => (
        <View style={[styles.row, focused && { backgroundColor: WHITE_COLOR }]}>
          <Text
            numberOfLines={1}
            style={[
              styles.text,
              { color: focused ? BLACK_COLOR : isActive ? WHITE_COLOR : TEXT_COLOR },
              isActive && styles.active,
              fontFamily !== undefined && { fontFamily },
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
  place: { height: 'auto' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: ROW_HEIGHT,
    paddingHorizontal: Styles.GUTTER_MEDIUM,
    borderRadius: em(0.4),
  },
  // A text of the other direction begins where the others do.
  text: { flexShrink: 1, marginEnd: Styles.GUTTER_SMALL },
  tick: { marginStart: 'auto' },
  active: { fontWeight: '300' },
});
