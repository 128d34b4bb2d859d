import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Text } from '../../../components/Text';
import { FocusKeys } from '../../../focus/focusKeys';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { goBack } from '../../../navigation/navigator';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { LoginHeader } from '../../../views/LoginHeader/LoginHeader';

/** In the place of the sign-in: the language can be chosen already. */
export function MultiLoginContainer() {
  const { translate } = useTranslate();
  return (
    <ScreenContainer screenName={ROUTE_NAMES.Login}>
      <LoginHeader focusKeySuffix={FocusKeys.MULTI_LOGIN_SUFFIX} />
      <View style={styles.content}>
        <Text heading>{translate(BUTTON_LABELS.SIGN_IN)}</Text>
        <Text subheading>{translate('notImplemented')}</Text>
        <Button
          label={BUTTON_LABELS.BACK}
          backgroundColor={BackgroundColor.SECONDARY}
          forceFocus
          onPress={goBack}
        />
      </View>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Styles.GUTTER },
});
