import { type KeyboardEvent, type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import {
  type KeyboardTypeOptions,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type View,
} from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';
import { takeFocus } from './focusEngine';
import { textDirection } from './textDirection';

export interface TextFieldProps {
  value?: string;
  placeholder?: string;
  /** Hides what is typed. */
  secureTextEntry?: boolean;
  keyboardType?: KeyboardTypeOptions;
  accessibilityLabel?: string;
  onChangeText?: (text: string) => void;
  /** The viewer has pressed Enter at the end of the text. */
  onSubmitEditing?: () => void;
  testID?: string;
}

interface Props extends TextFieldProps {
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

/** These work on the text while the viewer types; the remote has all others. */
const editingKeys = ['ArrowLeft', 'ArrowRight', 'Backspace'];

const controlOf = (field: Element | null) => field?.closest<HTMLElement>('[data-focus-key]');

/**
 * One line of text, inside a control. The viewer types while the field has the focus, which it gets
 * from the control with `focus` or with the first key that changes the text, and gives back with
 * Enter or Escape.
 */
export function TextField(all: Props) {
  const { secureTextEntry, keyboardType = 'default', accessibilityLabel, ...others } = all;
  const { onChangeText, onSubmitEditing, selectionColor, style, ref, ...props } = others;
  const field = useRef<HTMLInputElement>(null);
  useImperativeHandle(ref, () => field.current as unknown as View, []);

  useEffect(() => {
    const control = controlOf(field.current);
    // The key itself arrives where the focus is by then.
    const begin = (event: globalThis.KeyboardEvent) => {
      const isErasing = event.key === 'Backspace' && Boolean(field.current?.value);
      if (event.key.length === 1 || isErasing) field.current?.focus();
      // On a keyboard this is the back key, too.
      if (isErasing) event.stopPropagation();
    };
    control?.addEventListener('keydown', begin);
    return () => control?.removeEventListener('keydown', begin);
  }, []);

  function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    const isEnd = event.key === 'Enter' || event.key === 'Escape';
    // While a word is being composed, all keys choose its letters.
    const { isComposing } = event.nativeEvent;
    if (isComposing || isEnd || editingKeys.includes(event.key)) event.stopPropagation();
    if (isComposing || !isEnd) return;
    // The control would take the key for a press.
    event.preventDefault();
    const control = controlOf(event.currentTarget);
    if (control) takeFocus(control);
    if (event.key === 'Enter') onSubmitEditing?.();
  }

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
