import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { Text } from '../../components/Text';
import { FocusGuide } from '../../focus/FocusGuide';
import { ScreenContainer } from '../../focus/ScreenContainer';
import { appVersionPublicWithBuild } from '../../foundation/identity';
import { Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import { BUTTON_LABELS } from '../../localisation/labelKeys';
import { navigate } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { DevMenuButton, LanguageToggle } from '../../views/NavigationSidebar/AccountButtons';
import { SidebarWrapper } from '../../views/NavigationSidebar/SidebarWrapper';

const name = STACK_NAMES.Authentication;
const alone = { index: 0, routes: [{ key: name, name }] };

/** In the place of the sign-in: the language can be chosen already. */
export function SignIn() {
  const { translate } = useTranslate();
  return (
    <View style={styles.both}>
      <SidebarWrapper stackName={name} state={alone} initialExpandedState keepOpen>
        {() => (
          <FocusGuide autoFocus isEnabledForAndroid style={styles.guide}>
            <View style={styles.menu}>
              <DevMenuButton expanded />
              <LanguageToggle expanded />
              <Text style={styles.version}>{appVersionPublicWithBuild}</Text>
            </View>
          </FocusGuide>
        )}
      </SidebarWrapper>
      <ScreenContainer screenName={name} isAccountScreen>
        <View style={styles.content}>
          <Text heading>{translate('notImplemented')}</Text>
          <Button
            label={BUTTON_LABELS.HOME}
            backgroundColor={BackgroundColor.SECONDARY}
            forceFocus
            onPress={() => navigate(STACK_NAMES.Main)}
          />
        </View>
      </ScreenContainer>
    </View>
  );
}

const styles = StyleSheet.create({
  both: { flexDirection: 'row' },
  guide: { flex: 1 },
  menu: { flex: 1, justifyContent: 'flex-end', paddingBottom: Styles.GUTTER_BIG },
  version: {
    marginTop: Styles.GUTTER_SMALL,
    opacity: 0.5,
    fontSize: Styles.FONT_SIZE_SMALL,
    textAlign: 'center',
  },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Styles.GUTTER },
});
