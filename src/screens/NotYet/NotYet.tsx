import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { useTranslate } from '../../localisation/context';
import { BUTTON_LABELS } from '../../localisation/labelKeys';
import { resetTo } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { Text } from '../../platform/Text';

/** In the place of the routes that this version cannot show: sign-in and viewer profiles. */
export function NotYet() {
  const { translate } = useTranslate();
  const { BACKGROUND_COLOR, TITLE_COLOR, PRIMARY_FONT } = getTheme();
  return (
    <View style={[styles.screen, { backgroundColor: BACKGROUND_COLOR }]}>
      <Text style={[styles.message, { color: TITLE_COLOR, fontFamily: PRIMARY_FONT }]}>
        {translate('notImplemented')}
      </Text>
      <Button
        focusKey="HOME"
        forceFocus
        text={translate(BUTTON_LABELS.HOME)}
        onPress={() => resetTo(STACK_NAMES.Main)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Styles.GUTTER_BIGGER },
  message: { fontSize: Styles.FONT_SIZE_BIGGER },
});
