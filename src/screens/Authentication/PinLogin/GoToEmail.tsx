import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { FocusKeys } from '../../../focus/focusKeys';
import { currentFocusKeyRef } from '../../../focus/focusMemory';
import { TVEventKeys } from '../../../focus/remoteKeys';
import { useRemoteKey } from '../../../focus/useRemoteKey';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { isPlatformTvos } from '../../../platform/detection';

interface Props {
  hasFirstFocus: boolean;
  onPress: () => void;
}

const DESCRIPTION = 'pinLoginDescription';

/**
 * The button that replaces the sign-in code with the sign-in form. The down arrow has the same effect,
 * unless the language button has the focus. On Apple TV, viewers can also swipe down.
 */
export function GoToEmail({ hasFirstFocus, onPress }: Props) {
  const { translate, translations } = useTranslate();
  const [isFocused, setIsFocused] = useState(false);
  useRemoteKey('down', () => {
    // Ignore the down arrow while the language button at the top has the focus: there, the arrow only
    // moves the focus.
    if (!currentFocusKeyRef.current.startsWith(FocusKeys.LANGUAGE_TOGGLE)) onPress();
  });
  // A swipe moves the focus before this function is called. `isFocused` still tells whether the button
  // had the focus before the swipe: if not, the swipe has only moved the focus here.
  useRemoteKey(TVEventKeys.swipeDown, () => isFocused && onPress());
  // This text is optional: services may have none, or send the label key instead.
  const description = translations[DESCRIPTION];
  const hint = isPlatformTvos ? 'pinLoginSwipeDown' : 'pinLoginPressDown';
  return (
    <View style={styles.view}>
      {Boolean(description) && description !== DESCRIPTION && <Text>{description}</Text>}
      <Button
        focusKey={FocusKeys.PIN_LOGIN_GO_TO_EMAIL_BUTTON}
        label="pinLoginGoToEmail"
        accessibilityLabel={`${translate('pinLoginGoToEmail')} ${translate(hint)}`}
        icon={IconName.CHEVRON_DOWN}
        backgroundColor={BackgroundColor.TRANSPARENT}
        forceFocus={hasFirstFocus}
        disableZoom
        onFocusChange={setIsFocused}
        onPress={onPress}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  view: { alignItems: 'center', marginBottom: Styles.GUTTER_SMALL },
});
