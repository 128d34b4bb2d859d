import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Button } from '../../../../components/Button';
import { BackgroundColor } from '../../../../components/buttonColors';
import { Text } from '../../../../components/Text';
import { FocusContainer } from '../../../../focus/FocusContainer';
import { em, Styles } from '../../../../foundation/theme/metrics';
import { getTheme } from '../../../../foundation/theme/theme';
import { range } from '../../../../lib/store/core/lists';
import { useTranslate } from '../../../../localisation/context';
import { ALERTS, TTS_LABELS } from '../../../../localisation/labelKeys';
import { buttonRows, focusKeyOf, getActiveBoxIndex, KEYPAD, type Key, PIN_LENGTH } from './keypad';
import { PinTextbox } from './PinTextbox';

interface Props {
  pin: string;
  /** Label key of the error message, or an empty string. */
  error: string;
  isSending: boolean;
  /** Label key of the text on the submit button, such as "Enable parental control". */
  buttonLabel: string;
  onPress(key: Key): void;
  onPressAction(): void;
  /** Called when "Forgot PIN" is pressed. Without this callback, the button isn't displayed. */
  onPressForgot?(): void;
}

const boxes = range(0, PIN_LENGTH);

/**
 * A number pad on the screen, on which the viewer enters the PIN with the arrow keys and the select
 * key.
 */
export function PinInput(props: Props) {
  const { pin, error, isSending, buttonLabel, onPress, onPressAction, onPressForgot } = props;
  const { translate } = useTranslate();
  /** Displayed and spoken names of the keys that aren't digits. */
  const names: Partial<Record<Key, { text: string; spoken: string }>> = {
    [KEYPAD.BACKSPACE]: { text: KEYPAD.BACKSPACE, spoken: translate(ALERTS.DELETE) },
    [KEYPAD.CANCEL]: { text: translate(ALERTS.CANCEL), spoken: translate(ALERTS.CANCEL) },
  };
  return (
    <View style={styles.input}>
      <View style={styles.boxes}>
        {boxes.map((index) => (
          <PinTextbox
            key={index}
            isFilled={index < pin.length}
            isActive={index === getActiveBoxIndex(pin)}
          />
        ))}
      </View>
      <Text role="alert" style={styles.error}>
        {error ? translate(error) : ' '}
      </Text>
      <FocusContainer isFocusBoundary>
        {buttonRows.map((row) => (
          <View key={row[0]} style={styles.row}>
            {row.map((key) => (
              <Button
                key={key}
                focusKey={focusKeyOf(key)}
                text={names[key]?.text ?? key}
                accessibilityLabel={names[key]?.spoken ?? key}
                backgroundColor={BackgroundColor.DARK}
                forceFocus={key === KEYPAD.ONE}
                isFocusRestorable={false}
                onPress={() => onPress(key)}
                style={styles.key}
                textStyle={key === KEYPAD.CANCEL ? wordStyle(names[key]?.text) : styles.digit}
              />
            ))}
          </View>
        ))}
        <Button
          focusKey={focusKeyOf(KEYPAD.SUBMIT)}
          label={buttonLabel}
          backgroundColor={BackgroundColor.PRIMARY}
          isFocusRestorable={false}
          loading={isSending}
          onPress={onPressAction}
          style={styles.wide}
        />
        {onPressForgot && (
          <Button
            focusKey={focusKeyOf(KEYPAD.FORGOT)}
            label={TTS_LABELS.FORGOT_PIN}
            backgroundColor={BackgroundColor.SECONDARY}
            isFocusRestorable={false}
            onPress={onPressForgot}
            style={styles.wide}
          />
        )}
      </FocusContainer>
    </View>
  );
}

const GAP = Styles.GUTTER_SMALL;
const KEY_WIDTH = em(7);
/**
 * Height of a key of the number pad. With larger keys, the buttons below wouldn't fit on the screen.
 */
const KEY_HEIGHT = 0.075 * Styles.DEVICE_HEIGHT;
const WIDTH = 3 * KEY_WIDTH + 2 * GAP;

/**
 * Returns a style with a font size at which the word fits on a key of the number pad. Assumes that a
 * character is at most 0.8 times as wide as the font size.
 */
const wordStyle = (word = '') => ({
  fontSize: Math.min(Styles.FONT_SIZE_SMALL, (1.25 * KEY_WIDTH) / word.length),
});

const styles = StyleSheet.create({
  input: { alignItems: 'center', gap: GAP },
  // Display the digits from left to right in every language.
  boxes: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    width: WIDTH,
    writingDirection: 'ltr',
  } as ViewStyle,
  row: { flexDirection: 'row', gap: GAP, writingDirection: 'ltr' } as ViewStyle,
  error: { color: getTheme().ERROR_COLOR, fontSize: Styles.FONT_SIZE_BIG, textAlign: 'center' },
  key: { width: KEY_WIDTH, height: KEY_HEIGHT, marginBottom: 0, paddingHorizontal: 0 },
  digit: { fontSize: Styles.FONT_SIZE_BIG },
  wide: { minWidth: WIDTH, marginBottom: 0 },
});
