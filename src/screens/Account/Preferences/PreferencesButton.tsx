import { StyleSheet, View } from 'react-native';
import { Loader } from '../../../components/Loader';
import { Text } from '../../../components/Text';
import { FocusableElement } from '../../../focus/FocusableElement';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { FadeInView } from '../../../platform/FadeInView';
import { ToggleIndicator } from './ToggleIndicator';

interface Props {
  /** A label key. */
  label: string;
  focusKey: string;
  /** Whether the switch is on. Undefined for a button without a switch. */
  isToggled?: boolean;
  /**
   * Whether the state of the switch is being loaded. A loading indicator is then displayed beside the
   * button.
   */
  isLoading?: boolean;
  onPress(): void;
}

/** A button on the Preferences screen, optionally with a switch. */
export function PreferencesButton(props: Props) {
  const { label, focusKey, isToggled, isLoading, onPress } = props;
  const { translate } = useTranslate();
  const text = translate(label);
  const isSwitch = isToggled !== undefined;
  const state = translate(isToggled ? TRANSLATION_LABELS.ON : TRANSLATION_LABELS.OFF);
  return (
    <View style={styles.place}>
      <FocusableElement
        focusKey={focusKey}
        onEnterPress={onPress}
        accessibilityLabel={isSwitch ? `${text}, ${state}` : text}
        disableZoom
      >
        {(focused) => (
          <View style={[styles.button, focused && styles.focused]}>
            <Text style={[styles.label, focused && styles.labelFocused]}>{text}</Text>
            {isSwitch && <ToggleIndicator isToggled={isToggled} focusColor={LIGHT_GREY_COLOR} />}
          </View>
        )}
      </FocusableElement>
      {isLoading && (
        // Fade the loading indicator in slowly, so that it doesn't flash during short requests.
        <FadeInView style={styles.loader}>
          <Loader size={Styles.BUTTON_HEIGHT / 2} />
        </FadeInView>
      )}
    </View>
  );
}

const { WHITE_COLOR, BLACK_COLOR, LIGHT_GREY_COLOR } = getTheme();

const styles = StyleSheet.create({
  place: { flexDirection: 'row' },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: Styles.GUTTER,
    minWidth: Styles.LARGE_BUTTON_WIDTH,
    height: Styles.BUTTON_HEIGHT,
    paddingHorizontal: Styles.PADDING,
    borderWidth: 1,
    borderColor: WHITE_COLOR,
    borderRadius: em(0.4),
  },
  focused: { backgroundColor: WHITE_COLOR },
  label: { color: WHITE_COLOR },
  labelFocused: { color: BLACK_COLOR },
  loader: { width: Styles.BUTTON_HEIGHT },
});
