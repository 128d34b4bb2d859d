import { StyleSheet, View } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import { useTranslate } from '../localisation/context';
import { Button } from './Button';
import { BackgroundColor } from './buttonColors';
import { Text } from './Text';

interface Props {
  /** The key of the text. */
  message: string;
  onRetry(): void;
}

/** In the place of what could not be loaded: says so, and offers to try again. */
export function Failure({ message, onRetry }: Props) {
  const { translate } = useTranslate();
  return (
    <View style={styles.screen}>
      <Text heading>{translate(message)}</Text>
      <Button
        focusKey="TRY_AGAIN"
        label="tryAgain"
        backgroundColor={BackgroundColor.SECONDARY}
        forceFocus
        onPress={onRetry}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Styles.GUTTER },
  button: { minWidth: Styles.LARGE_BUTTON_WIDTH },
});
