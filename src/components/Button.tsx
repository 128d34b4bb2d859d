import type { ReactNode, Ref } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type View,
  type ViewStyle,
} from 'react-native';
import { FocusableElement } from '../focus/FocusableElement';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { useTranslate } from '../localisation/context';
import type { NextFocus } from '../platform/Touchable';
import { AnimateScale } from './animation/presetAnimations';
import { type BackgroundColor, buttonColors } from './buttonColors';
import { Text } from './Text';

interface Props extends NextFocus {
  focusKey?: string;
  /** A ready text, or the key of one. */
  text?: string;
  label?: string;
  toUpperCase?: boolean;
  backgroundColor?: BackgroundColor;
  size?: 'small' | 'medium';
  /** Without a text, and without what else is drawn in the button. */
  iconOnly?: boolean;
  onPress?: () => void;
  /** Takes the focus when it is shown. */
  forceFocus?: boolean;
  isFocusRestorable?: boolean;
  disableZoom?: boolean;
  focusableRef?: Ref<View>;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
  children?: ReactNode;
}

export function Button(props: Props) {
  const { text, label, toUpperCase, backgroundColor, size, iconOnly, disableZoom } = props;
  const { focusKey, onPress, forceFocus, isFocusRestorable, focusableRef, testID } = props;
  const { nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight } = props;
  const { translate } = useTranslate();
  const { WHITE_COLOR, BLACK_COLOR, TEXT_TRANSFORM } = getTheme();
  const written = text || (label ? translate(label) : '');
  const [resting, focusedColor] = buttonColors(backgroundColor);
  return (
    <FocusableElement
      accessibilityLabel={written}
      onEnterPress={onPress}
      {...{ focusKey, forceFocus, isFocusRestorable, focusableRef, disableZoom, testID }}
      {...{ nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight }}
    >
      {(focused) => (
        <AnimateScale
          toValue={focused && !disableZoom ? 1 : 0}
          style={[
            styles.frame,
            size === 'small' && styles.small,
            props.style,
            { backgroundColor: focused ? focusedColor : resting },
          ]}
        >
          {!iconOnly && props.children}
          {!iconOnly && written !== '' && (
            <Text
              style={[
                { color: focused ? BLACK_COLOR : WHITE_COLOR, textTransform: TEXT_TRANSFORM },
                size === 'small' && styles.smallText,
                props.textStyle,
              ]}
            >
              {toUpperCase ? written.toLocaleUpperCase() : written}
            </Text>
          )}
        </AnimateScale>
      )}
    </FocusableElement>
  );
}

const styles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: Styles.BUTTON_WIDTH,
    height: Styles.BUTTON_HEIGHT,
    marginBottom: Styles.GUTTER,
    paddingHorizontal: Styles.PADDING_SMALL,
    borderRadius: Styles.BORDER_RADIUS,
  },
  small: { minWidth: 0.6 * Styles.BUTTON_WIDTH, height: 0.8 * Styles.BUTTON_HEIGHT },
  smallText: { fontSize: Styles.FONT_SIZE_SMALLER },
});
