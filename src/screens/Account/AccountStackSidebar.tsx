import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../components/Text';
import { FocusGuide } from '../../focus/FocusGuide';
import { appVersionPublicWithBuild } from '../../foundation/identity';
import { Styles } from '../../foundation/theme/metrics';
import { STACK_NAMES } from '../../navigation/routes';
import {
  DevMenuButton,
  LanguageToggle,
  LogoutButton,
} from '../../views/NavigationSidebar/AccountButtons';
import { NodeContextWrapper } from '../../views/NavigationSidebar/NodeContext';
import { type DrawerState, SidebarWrapper } from '../../views/NavigationSidebar/SidebarWrapper';
import { AccountStackMenu } from './AccountStackMenu';
import { navigateToHistory } from './accountNavigation';

/** The menu of the account area: its screens, the language, and the way out of the session. */
export const AccountStackSidebar = memo(
  function AccountStackSidebar({ state }: { state: DrawerState }) {
    const [activeTab, setActiveTab] = useState<View | null>(null);
    useEffect(navigateToHistory, []);
    return (
      <NodeContextWrapper>
        <SidebarWrapper
          stackName={STACK_NAMES.Account}
          initialExpandedState
          keepOpen
          activeTab={activeTab}
        >
          {() => (
            <FocusGuide autoFocus isEnabledForAndroid style={styles.guide}>
              <View style={styles.menu}>
                <AccountStackMenu
                  routeName={state.routes[state.index]?.name ?? ''}
                  activeTabRef={setActiveTab}
                />
              </View>
              <View style={styles.buttons}>
                <DevMenuButton expanded />
                <LanguageToggle expanded />
                <LogoutButton expanded />
                <Text style={styles.version}>{appVersionPublicWithBuild}</Text>
              </View>
            </FocusGuide>
          )}
        </SidebarWrapper>
      </NodeContextWrapper>
    );
  },
  (before, after) => before.state.index === after.state.index,
);

const styles = StyleSheet.create({
  // From above the first tab, beside the logo, an arrow leads into the menu, too.
  guide: {
    flex: 1,
    marginTop: -0.25 * Styles.DEVICE_HEIGHT,
    paddingTop: 0.25 * Styles.DEVICE_HEIGHT,
  },
  menu: { flex: 1 },
  buttons: { paddingVertical: Styles.GUTTER_BIG },
  version: {
    marginTop: Styles.GUTTER_SMALL,
    opacity: 0.5,
    fontSize: Styles.FONT_SIZE_SMALL,
    textAlign: 'center',
  },
});
