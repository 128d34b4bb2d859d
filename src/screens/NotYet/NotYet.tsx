import { type Route, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { Text } from '../../components/Text';
import { ScreenContainer } from '../../focus/ScreenContainer';
import { Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import { BUTTON_LABELS } from '../../localisation/labelKeys';
import { navigateToHome } from '../../navigation/navigator';
import { isMainScreen, type RouteName } from '../../navigation/routes';

/** In the place of the screens that this version cannot show. */
export function NotYet() {
  const { translate } = useTranslate();
  const { name } = useRoute<Route<RouteName>>();
  return (
    <ScreenContainer screenName={name} hasSidebar={isMainScreen(name)}>
      <View style={styles.content}>
        <Text heading>{translate('notImplemented')}</Text>
        <Button
          focusKey="HOME"
          label={BUTTON_LABELS.HOME}
          backgroundColor={BackgroundColor.SECONDARY}
          forceFocus
          onPress={navigateToHome}
        />
      </View>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Styles.GUTTER },
});
