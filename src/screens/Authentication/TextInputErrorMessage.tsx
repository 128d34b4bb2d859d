import { StyleSheet, View } from 'react-native';
import { Text } from '../../components/Text';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

interface Props {
  /** A translated text, not a label key. */
  errorMessage?: string;
}

/**
 * The line for the error of a text field. It takes up its space even without an error, so that the
 * controls below don't move.
 */
export const TextInputErrorMessage = ({ errorMessage }: Props) => (
  <View style={styles.line}>
    {errorMessage && (
      <Text numberOfLines={1} style={styles.text} testID="error-message">
        {errorMessage.toUpperCase()}
      </Text>
    )}
  </View>
);

const { ERROR_COLOR, SECONDARY_FONT } = getTheme();

const styles = StyleSheet.create({
  line: { height: em(1.75), justifyContent: 'center' },
  text: {
    ...Styles.TEXT_SHADOW,
    color: ERROR_COLOR,
    fontFamily: SECONDARY_FONT,
    fontSize: Styles.FONT_SIZE_SMALLER,
    fontWeight: 'bold',
  },
});
