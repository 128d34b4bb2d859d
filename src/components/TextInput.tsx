import { type Ref, useImperativeHandle, useRef } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { FocusableElement } from '../focus/FocusableElement';
import { useRealmSettings } from '../foundation/realm/RealmContext';
import { $isAlmostWhite } from '../foundation/theme/colors';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { isAndroid } from '../platform/detection';
import { TextField, type TextFieldProps } from '../platform/TextField';
import { ZoomView } from '../platform/ZoomView';
import { focusAnimationConfig } from './focusAnimationConfig';
import { Icon } from './icons/Icon';
import type { IconName } from './icons/iconNames';
import { Text } from './Text';

interface Props extends TextFieldProps {
  focusKey?: string;
  /** Whether the control takes the focus when it appears, or when this property changes to true. */
  forceFocus?: boolean;
  /** Whether `errorMessage` is displayed. */
  error?: boolean;
  /** Translated message that is displayed below the field. */
  errorMessage?: string;
  /** Icons to display before the field, with and without the focus. */
  inputIcon?: { focused: IconName; default: IconName };
  iconSize?: number;
  scaleOnFocus?: boolean;
  /** Whether the left and right arrow keys keep the focus on this control. */
  shouldTrapFocus?: boolean;
  /**
   * Receives the control around the field, so that other controls can set it as the target of an arrow
   * key.
   */
  setSearchInputNodeHandle?: (control: View | null) => void;
  /** Receives the text field inside the control. */
  inputRef?: Ref<View>;
  containerStyle?: StyleProp<ViewStyle>;
  containerProps?: Omit<ViewProps, 'style' | 'children'>;
  textInputHolderStylesOverride?: StyleProp<ViewStyle>;
  textInputStylesOverride?: StyleProp<TextStyle>;
}

const trapFocusProps = { nextFocusLeft: 'self', nextFocusRight: 'self' } as const;
const { duration, activeScale } = focusAnimationConfig;

/**
 * A control with a one-line text field. The viewer can type after pressing the select key, or start
 * typing directly.
 */
export function TextInput(props: Props) {
  const { focusKey, forceFocus, error, errorMessage, inputIcon, iconSize, ...forLook } = props;
  const { scaleOnFocus = true, shouldTrapFocus, containerStyle, containerProps, ...more } = forLook;
  const { textInputHolderStylesOverride, textInputStylesOverride, ...rest } = more;
  const { setSearchInputNodeHandle, inputRef, ...field } = rest;
  const { primary } = useRealmSettings().theme.colors;
  const input = useRef<View>(null);
  useImperativeHandle(inputRef, () => input.current as View, []);
  return (
    <FocusableElement
      focusKey={focusKey}
      forceFocus={forceFocus}
      focusableRef={setSearchInputNodeHandle}
      accessibilityLabel={field.accessibilityLabel ?? field.placeholder}
      disableZoom
      onEnterPress={() => input.current?.focus()}
      {...(shouldTrapFocus && trapFocusProps)}
    >
      {(focused) => (
        <View style={[styles.container, containerStyle]} {...containerProps}>
          {inputIcon && (
            <Icon
              name={focused ? inputIcon.focused : inputIcon.default}
              width={iconSize}
              height={iconSize}
              style={[styles.icon, { width: iconSize }]}
            />
          )}
          <ZoomView
            scale={focused && scaleOnFocus ? activeScale.textInput : 1}
            duration={duration / 2}
            style={[styles.holder, textInputHolderStylesOverride]}
          >
            <TextField
              {...field}
              ref={input}
              selectionColor={primary}
              style={[
                styles.field,
                focused && [styles.focused, { outlineColor: primary }],
                primary && $isAlmostWhite(primary) && styles.detached,
                textInputStylesOverride,
              ]}
            />
          </ZoomView>
          {error && errorMessage && (
            <Text style={styles.error} testID="error-message">
              {errorMessage.toUpperCase()}
            </Text>
          )}
        </View>
      )}
    </FocusableElement>
  );
}

const { WHITE_COLOR, BLACK_COLOR, ERROR_COLOR, PRIMARY_FONT, SECONDARY_FONT } = getTheme();

const styles = StyleSheet.create({
  container: {
    alignItems: 'center',
    alignSelf: 'center',
    width: '100%',
    maxWidth: Styles.DEVICE_WIDTH,
    height: isAndroid ? Styles.INPUT_FIELD_HEIGHT : undefined,
    marginBottom: Styles.GUTTER_SMALLER,
  },
  icon: {
    alignItems: 'center',
    marginHorizontal: isAndroid ? -Styles.GUTTER_SMALL : Styles.GUTTER_SMALL,
  },
  holder: { width: '100%', height: Styles.BUTTON_HEIGHT },
  field: {
    width: '100%',
    height: Styles.BUTTON_HEIGHT,
    paddingHorizontal: Styles.PADDING_SMALL,
    borderRadius: Styles.BORDER_RADIUS_SMALL,
    backgroundColor: WHITE_COLOR,
    color: BLACK_COLOR,
    fontFamily: PRIMARY_FONT,
    fontSize: Styles.FONT_SIZE_SMALLER,
  },
  // Add an outline to the focused field: in a form with several white fields, its larger size alone is
  // hard to notice.
  focused: { outlineStyle: 'solid', outlineWidth: Styles.BORDER_BIG },
  // Leave a gap between the field and a white outline, because the field is white, too.
  detached: { outlineOffset: Styles.BORDER_BIG },
  error: {
    ...Styles.TEXT_SHADOW,
    paddingTop: Styles.PADDING_SMALLER,
    color: ERROR_COLOR,
    fontFamily: SECONDARY_FONT,
    fontSize: Styles.FONT_SIZE_SMALLER,
    fontWeight: 'bold',
  },
});
