/*
 * Renders a round icon button that fades in and out with `hidden` instead of being added and
 * removed. The parent decides when it is visible and supplies the focus key and the action.
 */
import { StyleSheet } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { IconName } from '../../../components/icons/iconNames';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { FadeView } from '../../../platform/FadeView';

interface Props {
  focusKey: string;
  /** Whether the button is invisible. Only the button of the focused profile is visible. */
  hidden: boolean;
  onPress(): void;
}

/** The button that opens the editor for a profile, displayed above the profile. */
export function EditButton({ focusKey, hidden, onPress }: Props) {
  const { translate } = useTranslate();
  // At opacity 0 the button stays mounted under its focus key, so it already exists when the
  // viewer presses the up arrow on the profile. A further press up keeps the focus on it.
  return (
    <FadeView opacity={hidden ? 0 : 1}>
      <Button
        focusKey={focusKey}
        accessibilityLabel={translate(TRANSLATION_LABELS.EDIT_PROFILE)}
        icon={IconName.EDIT}
        iconOnly
        disableZoom
        backgroundColor={BackgroundColor.DARK}
        nextFocusUp="self"
        onPress={onPress}
        style={styles.button}
      />
    </FadeView>
  );
}

export const EDIT_BUTTON_SIZE = Styles.ICON_SIZE_XLARGE;

/**
 * `minWidth` is 0 because a larger minimum would override `width` and stretch the circle into an
 * oval.
 */
const styles = StyleSheet.create({
  button: {
    minWidth: 0,
    width: EDIT_BUTTON_SIZE,
    height: EDIT_BUTTON_SIZE,
    marginBottom: 0,
    paddingHorizontal: 0,
    borderRadius: EDIT_BUTTON_SIZE / 2,
  },
});
