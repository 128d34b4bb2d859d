import { useRef } from 'react';
import { StyleSheet, type View } from 'react-native';
import { showNotice } from '../../../alerts/showNotice';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useIsRTL, useTranslate } from '../../../localisation/context';
import { TextField } from '../../../platform/TextField';
import { OptionRow } from './OptionRow';
import { getErrorMessage } from './profileDraft';
import { profileOptionKeyOf } from './profileFields';

interface Props {
  /** Label key of the field's name. */
  label: string;
  text: string;
  setText(text: string): void;
  isLocked: boolean;
}

/**
 * A text field for the name of a profile. If the viewer confirms an invalid name, a message is
 * displayed, and the field returns to the name from before the change.
 */
export function KeyboardOption({ label, text, setText, isLocked }: Props) {
  const { translate } = useTranslate();
  const isRTL = useIsRTL();
  const field = useRef<View>(null);
  const lastValid = useRef(text);

  function submit() {
    const problem = getErrorMessage(text);
    if (!problem) return;
    setText(lastValid.current);
    showNotice(problem);
  }
  return (
    <OptionRow
      focusKey={profileOptionKeyOf(label)}
      name={translate(label)}
      text={text}
      forceFocus
      onEnterPress={() => isLocked || field.current?.focus()}
    >
      {(color) => (
        <TextField
          ref={field}
          value={text}
          accessibilityLabel={translate(label)}
          onFocus={() => {
            if (!getErrorMessage(text)) lastValid.current = text;
          }}
          onChangeText={setText}
          onSubmitEditing={submit}
          selectionColor={getTheme().PRIMARY_COLOR}
          style={[styles.field, { color, textAlign: isRTL ? 'left' : 'right' }]}
        />
      )}
    </OptionRow>
  );
}

const styles = StyleSheet.create({
  field: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    outlineStyle: 'none',
    backgroundColor: 'transparent',
    fontFamily: getTheme().PRIMARY_FONT,
    fontSize: Styles.FONT_SIZE_BIG,
    textOverflow: 'ellipsis',
  } as object,
});
