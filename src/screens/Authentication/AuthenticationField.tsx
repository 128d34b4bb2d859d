import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextInput } from '../../components/TextInput';
import { Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { TextInputErrorMessage } from './TextInputErrorMessage';

interface Props extends Omit<ComponentProps<typeof TextInput>, 'error'> {
  type: keyof typeof fieldTypes;
  accessibilityLabel: string;
  /** Label key of the error. */
  errorMessage?: string;
}

const fieldTypes = {
  email: { label: TRANSLATION_LABELS.EMAIL, keyboardType: 'email-address' },
  password: { label: TRANSLATION_LABELS.PASSWORD, secureTextEntry: true },
} as const;

/** An input field for an e-mail address or a password, with a line below it for the error. */
export function AuthenticationField({ type, accessibilityLabel, errorMessage, ...field }: Props) {
  const { translate } = useTranslate();
  const { label, ...inputProps } = fieldTypes[type];
  const error = errorMessage && translate(errorMessage);
  return (
    <View>
      <TextInput
        placeholder={translate(label)}
        // Add the error to the label, so that screen readers announce it with the field.
        accessibilityLabel={error ? `${accessibilityLabel}. ${error}` : accessibilityLabel}
        containerStyle={styles.input}
        textInputStylesOverride={styles.text}
        {...inputProps}
        {...field}
      />
      <TextInputErrorMessage errorMessage={error} />
    </View>
  );
}

const styles = StyleSheet.create({
  input: { height: Styles.BUTTON_HEIGHT, marginBottom: 0 },
  text: { fontSize: Styles.FONT_SIZE },
});
