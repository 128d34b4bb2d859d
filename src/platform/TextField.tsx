import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';
import { takeFocus } from './focusEngine';

interface Props {
  focusKey: string;
  value: string;
  placeholder: string;
  kind?: 'text' | 'url';
  /** Takes the focus when it turns true. */
  hasPreferredFocus?: boolean;
  style?: StyleProp<TextStyle>;
  focusedStyle?: StyleProp<TextStyle>;
  onChange(value: string): void;
}

/** These work on the text; the remote has all others. */
const editingKeys = ['ArrowLeft', 'ArrowRight', 'Backspace'];

function keepEditingKeys(event: KeyboardEvent) {
  if (editingKeys.includes(event.key)) event.stopPropagation();
}

/** One line of text that the viewer types. */
export function TextField(all: Props) {
  const {
    focusKey,
    kind = 'text',
    hasPreferredFocus,
    style,
    focusedStyle,
    onChange,
    ...props
  } = all;
  const [isFocused, setIsFocused] = useState(false);
  const field = useRef<HTMLInputElement>(null);
  useLayoutEffect(() => {
    if (hasPreferredFocus && field.current) takeFocus(field.current);
  }, [hasPreferredFocus]);
  return createElement('input', {
    ...props,
    ref: field,
    type: kind,
    dataSet: { focusKey },
    autoComplete: 'off',
    spellCheck: false,
    style: [style, isFocused && focusedStyle],
    'aria-label': props.placeholder,
    onChange: (event: { target: HTMLInputElement }) => onChange(event.target.value),
    onFocus: () => setIsFocused(true),
    onBlur: () => setIsFocused(false),
    onKeyDown: keepEditingKeys,
  });
}
