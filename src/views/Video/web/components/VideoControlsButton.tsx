/*
 * Draws a round icon button with a translated label below it. The focus state from
 * `FocusableElement` drives the look: the focused button gets a translucent circle, a white icon
 * and a visible label. The label is rendered without the focus too, in the `HIDDEN` colour, so its
 * line keeps its space and the row doesn't move.
 */
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Icon } from '../../../../components/icons/Icon';
import type { IconName } from '../../../../components/icons/iconNames';
import { Text } from '../../../../components/Text';
import { FocusableElement } from '../../../../focus/FocusableElement';
import { FocusKeys } from '../../../../focus/focusKeys';
import { Styles } from '../../../../foundation/theme/metrics';
import { getTheme } from '../../../../foundation/theme/theme';
import { useTranslate } from '../../../../localisation/context';

interface Props {
  iconName: IconName;
  action(): void;
  /** Label key of the text that is displayed below the button while the button has the focus. */
  label: string;
  disabled?: boolean;
  /**
   * Only the last part of the key; the prefix for player controls is added when the button
   * renders.
   */
  focusKey?: string;
  iconSize?: number;
  /**
   * Applied last, so it can override the label's size, margin and even the colour that depends on
   * the focus.
   */
  textStyle?: StyleProp<TextStyle>;
  isFocusRestorable?: boolean;
}

export function VideoControlsButton(props: Props) {
  // The fallback for `focusKey` is the label key, not the translated text, so the key is the same
  // in all languages. Two buttons with the same label need explicit keys.
  const { iconName, action, label, disabled, focusKey = label, iconSize = 24 } = props;
  const { textStyle, isFocusRestorable = true } = props;
  const { translate } = useTranslate();
  const { DARK_GREY_COLOR, TEXT_COLOR, WHITE_COLOR, WHITE_TRANSLUCENT, HIDDEN } = getTheme();
  const text = translate(label);
  return (
    <FocusableElement
      focusKey={`${FocusKeys.PLAYER_CONTROL_PREFIX}${focusKey}`}
      accessibilityLabel={text}
      disabled={disabled}
      isFocusRestorable={isFocusRestorable}
      onEnterPress={action}
    >
      {(focused) => (
        <View style={styles.button}>
          <View style={[styles.icon, focused && { backgroundColor: WHITE_TRANSLUCENT }]}>
            <Icon
              name={iconName}
              width={iconSize}
              height={iconSize}
              fill={disabled ? DARK_GREY_COLOR : focused ? WHITE_COLOR : TEXT_COLOR}
            />
          </View>
          <Text
            numberOfLines={1}
            style={[styles.label, { color: focused ? WHITE_COLOR : HIDDEN }, textStyle]}
          >
            {text}
          </Text>
        </View>
      )}
    </FocusableElement>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center' },
  icon: { padding: Styles.GUTTER_SMALL, borderRadius: '50%' },
  label: { marginTop: Styles.GUTTER_SMALL, fontSize: Styles.FONT_SIZE_SMALL },
});
