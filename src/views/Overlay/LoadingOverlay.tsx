/*
 * Shows a message and a loader, and holds the focus and the back key while it is on the screen. It
 * offers no way to close itself, so the code that opened it has to remove it.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { Loader } from '../../components/Loader';
import { Text } from '../../components/Text';
import { FocusContainer } from '../../focus/FocusContainer';
import { useDisableBackButton } from '../../foundation/backKey';
import { Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import { ALERTS } from '../../localisation/labelKeys';

/**
 * Each direction leads back to the button itself, so the arrow keys can't move the focus away.
 */
const keepFocus = {
  nextFocusUp: 'self',
  nextFocusDown: 'self',
  nextFocusLeft: 'self',
  nextFocusRight: 'self',
} as const;

/**
 * The overlay that is displayed while a purchase in the billing store is pending. The viewer can't
 * close it.
 */
export function LoadingOverlay() {
  const { translate } = useTranslate();
  const text = translate(ALERTS.VERIFYING_PURCHASE);
  useDisableBackButton();
  // The button has no `onPress`. It gives the focus a place to rest, and its label carries the
  // message for accessibility.
  return (
    <FocusContainer isFocusBoundary>
      <View style={styles.column}>
        <Text heading>{text}</Text>
        <View>
          <Button
            accessibilityLabel={text}
            iconOnly
            backgroundColor={BackgroundColor.TRANSPARENT_NO_FOCUS_COLOR}
            forceFocus
            isFocusRestorable={false}
            style={styles.holder}
            {...keepFocus}
          />
          <Loader />
        </View>
      </View>
    </FocusContainer>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: Styles.GUTTER },
  holder: { marginBottom: 0 },
});
