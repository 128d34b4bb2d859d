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
  /** Hides what is typed. */
  secureTextEntry?: boolean;
  keyboardType?: KeyboardTypeOptions;
  accessibilityLabel?: string;
  onChangeText?: (text: string) => void;
  /** The viewer says that the text is whole. Without it, the next control gets the focus. */
  onSubmitEditing?: () => void;
  testID?: string;
}

interface Props extends TextFieldProps {
  /** The viewer begins to type. */
  onFocus?: () => void;
  /** Of the caret. */
  selectionColor?: string;
  style?: StyleProp<TextStyle>;
  /** Its `focus` begins the typing. */
  ref?: Ref<View>;
}

/** What the keyboards of sets offer by the kind of text; all others are plain. */
const inputModes: Partial<Record<KeyboardTypeOptions, string>> = {
  'email-address': 'email',
  'number-pad': 'numeric',
  'phone-pad': 'tel',
  numeric: 'numeric',
  url: 'url',
};

/**
 * One line of text, inside a control. The viewer types while the field has the focus. `focus` moves the
 * focus from the control to the field, as does the first key that changes the text; Enter and the back key
 * return it. For the remote, `focus` also shows the device's on-screen keyboard.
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
    // Reads as well on a light field as on a dark screen.
    placeholderTextColor: '#757575',
    textAlign: textDirection.isRightToLeft ? 'right' : 'left',
  } as TextStyle,
});
