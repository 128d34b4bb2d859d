import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { FocusKeys } from '../../../focus/focusKeys';
import { currentFocusKeyRef } from '../../../focus/focusMemory';
import { useRemoteKey } from '../../../focus/useRemoteKey';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';

interface Props {
  hasFirstFocus: boolean;
  onPress: () => void;
}

/**
 * The button that replaces the sign-in code with the sign-in form. The down arrow has the same effect,
 * unless the language button has the focus.
 */
export function GoToEmail({ hasFirstFocus, onPress }: Props) {
  const { translate } = useTranslate();
  useRemoteKey('down', () => {
    // Ignore the down arrow while the language button at the top has the focus: there, the arrow only
    // moves the focus.
    if (!currentFocusKeyRef.current.startsWith(FocusKeys.LANGUAGE_TOGGLE)) onPress();
  });
  const description = translate('pinLoginDescription');
  return (
    <View style={styles.view}>
      {description !== '' && <Text>{description}</Text>}
      <Button
        focusKey={FocusKeys.PIN_LOGIN_GO_TO_EMAIL_BUTTON}
        label="pinLoginGoToEmail"
        accessibilityLabel={`${translate('pinLoginGoToEmail')} ${translate('pinLoginPressDown')}`}
        icon={IconName.CHEVRON_DOWN}
        backgroundColor={BackgroundColor.TRANSPARENT}
        forceFocus={hasFirstFocus}
        disableZoom
        onPress={onPress}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  view: { alignItems: 'center', marginBottom: Styles.GUTTER_SMALL },
});
