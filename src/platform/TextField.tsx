import { type Ref, useImperativeHandle, useRef } from 'react';
import {
  type KeyboardTypeOptions,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type View,
} from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';
import { textDirection } from './textDirection';
import { useTyping } from './useTyping';

export interface TextFieldProps {
  value?: string;
  placeholder?: string;
  secureTextEntry?: boolean;
  keyboardType?: KeyboardTypeOptions;
  accessibilityLabel?: string;
  onChangeText?: (text: string) => void;
  /**
   * Called when the viewer confirms the text. Without this callback, the next control below the field
   * gets the focus.
   */
  onSubmitEditing?: () => void;
  testID?: string;
}

interface Props extends TextFieldProps {
  /** Called when the field gets the focus, so that the viewer can type. */
  onFocus?: () => void;
  /** Colour of the caret. */
  selectionColor?: string;
  style?: StyleProp<TextStyle>;
  /** Reference to the field. Call its `focus` method to let the viewer type. */
  ref?: Ref<View>;
}

/** The layouts of on-screen keyboards for some kinds of text. All other kinds use the normal layout. */
const inputModes: Partial<Record<KeyboardTypeOptions, string>> = {
  'email-address': 'email',
  'number-pad': 'numeric',
  'phone-pad': 'tel',
  numeric: 'numeric',
  url: 'url',
};

/**
 * A text field with one line, inside a control. The viewer can type while the field has the focus, on
 * an on-screen keyboard or on a computer's keyboard. Enter and the back key end typing.
 */
export function TextField(all: Props) {
  const { secureTextEntry, keyboardType = 'default', accessibilityLabel, ...others } = all;
  const { onChangeText, onSubmitEditing, selectionColor, style, ref, ...props } = others;
  const field = useRef<HTMLInputElement>(null);
  useImperativeHandle(ref, () => field.current as unknown as View, []);

  const handleKeyDown = useTyping(field, onSubmitEditing);

  return createElement('input', {
    ...props,
    ref: field,
    type: secureTextEntry ? 'password' : 'text',
    inputMode: inputModes[keyboardType],
    dir: 'auto',
    tabIndex: -1,
    autoCapitalize: 'none',
    autoComplete: 'off',
    spellCheck: false,
    style: [styles.field, { caretColor: selectionColor }, style],
    'aria-label': accessibilityLabel ?? props.placeholder,
    onChange: (event: { target: HTMLInputElement }) => onChangeText?.(event.target.value),
    onKeyDown: handleKeyDown,
  });
}

const styles = StyleSheet.create({
  field: {
    boxSizing: 'border-box',
    borderWidth: 0,
    outlineWidth: 0,
    // Use a colour that is readable on light and on dark backgrounds.
    placeholderTextColor: '#757575',
    textAlign: textDirection.isRightToLeft ? 'right' : 'left',
  } as TextStyle,
});
