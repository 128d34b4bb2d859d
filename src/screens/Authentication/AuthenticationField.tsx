import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextInput } from '../../components/TextInput';
import { Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { TextInputErrorMessage } from './TextInputErrorMessage';

interface Props extends Omit<ComponentProps<typeof TextInput>, 'error'> {
  type: keyof typeof kinds;
  accessibilityLabel: string;
  /** The key of the text that says what is wrong. */
  errorMessage?: string;
}

const kinds = {
  email: { label: TRANSLATION_LABELS.EMAIL, keyboardType: 'email-address' },
  password: { label: TRANSLATION_LABELS.PASSWORD, secureTextEntry: true },
} as const;

/** What the viewer signs in with, and what is wrong with it. */
export function AuthenticationField({ type, accessibilityLabel, errorMessage, ...field }: Props) {
  const { translate } = useTranslate();
  const { label, ...kind } = kinds[type];
  const error = errorMessage && translate(errorMessage);
  return (
    <View>
      <TextInput
        placeholder={translate(label)}
        // Who hears the client is told of the line below with the field.
        accessibilityLabel={error ? `${accessibilityLabel}. ${error}` : accessibilityLabel}
        containerStyle={styles.place}
        textInputStylesOverride={styles.text}
        {...kind}
        {...field}
      />
      <TextInputErrorMessage errorMessage={error} />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { height: Styles.BUTTON_HEIGHT, marginBottom: 0 },
  text: { fontSize: Styles.FONT_SIZE },
});
