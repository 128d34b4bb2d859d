import { memo, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { AccessibilityLabels } from '../../components/accessibilityLabels';
import { Text } from '../../components/Text';
import { useRetry } from '../../components/useRetry';
import { FocusGuide } from '../../focus/FocusGuide';
import { appVersionPublicWithBuild } from '../../foundation/identity';
import { fadingOut } from '../../foundation/theme/fadingOut';
import { Styles } from '../../foundation/theme/metrics';
import { useStore } from '../../lib/store/useStore';
import { IAPManager } from '../../libraries/IAPManager/IAPManager';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';
import {
  DevMenuButton,
  LanguageToggle,
  LogoutButton,
} from '../../views/NavigationSidebar/AccountButtons';
import { NodeContextWrapper } from '../../views/NavigationSidebar/NodeContext';
import { type DrawerState, SidebarWrapper } from '../../views/NavigationSidebar/SidebarWrapper';
import { FADE_LENGTH } from '../../views/NavigationSidebar/styles';
import { AccountStackMenu } from './AccountStackMenu';
import { fetchHistory } from './accountNavigation';

/** Whose account it is. */
function AccountHolder() {
  const holder = useStore(({ profile }) => profile.data.contactEmail || profile.data.id);
  if (!holder) return null;
  return (
    <Text
      numberOfLines={3}
      accessibilityLabel={`${AccessibilityLabels.ACCOUNT_EMAIL} ${holder}`}
      style={styles.holder}
    >
      {holder}
    </Text>
  );
}

/** The menu of the account area: its screens, the language, and the way out of the session. */
export const AccountStackSidebar = memo(
  function AccountStackSidebar({ state }: { state: DrawerState }) {
    const [activeTab, setActiveTab] = useState<View | null>(null);
    const routeName = state.routes[state.index]?.name ?? '';
    const isHistory = routeName === ROUTE_NAMES.History;
    // It is there first, unless whoever opened the account has named another page.
    // biome-ignore lint/correctness/useExhaustiveDependencies: later on, the menu asks for it
    useEffect(() => {
      if (isHistory) fetchHistory();
      // The menu shows a tab for plans only if there are some. The page behind that tab requests them itself.
      if (routeName !== ROUTE_NAMES.Subscriptions) IAPManager.fetchLicences();
    }, []);
    const isFetchingPlans = useStore(({ purchase }) => purchase.isFetching);
    const havePlansFailed = useStore(
      ({ purchase }) => purchase.licences.length === 0 && Boolean(purchase.error),
    );
    useRetry(
      {
        isMissing: routeName !== ROUTE_NAMES.Subscriptions && (isFetchingPlans || havePlansFailed),
        isFetching: isFetchingPlans,
      },
      () => IAPManager.fetchLicences(),
    );
    return (
      <NodeContextWrapper>
        <SidebarWrapper
          stackName={STACK_NAMES.Account}
          initialExpandedState
          keepOpen
          entryTab={activeTab}
        >
          {() => (
            <FocusGuide autoFocus isEnabledForAndroid style={styles.guide}>
              <AccountHolder />
              <View style={styles.menu}>
                <AccountStackMenu routeName={routeName} activeTabRef={setActiveTab} />
              </View>
              <View style={styles.buttons}>
                <DevMenuButton expanded />
                <LanguageToggle expanded />
                <LogoutButton expanded />
                <Text
                  accessibilityLabel={`${AccessibilityLabels.APP_VERSION} ${appVersionPublicWithBuild}`}
                  style={styles.version}
                >
                  {appVersionPublicWithBuild}
                </Text>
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
  holder: {
    width: Styles.SIDEBAR_EXPANDED,
    // The logo has much room around it.
    marginTop: -Styles.GUTTER_BIGGER,
    paddingHorizontal: Styles.GUTTER_BIG,
    paddingBottom: Styles.GUTTER_SMALL,
    fontSize: Styles.FONT_SIZE_SMALL,
    textAlign: 'center',
  },
  // On a small screen not all tabs fit.
  menu: { flex: 1, overflow: 'hidden', mask: fadingOut(FADE_LENGTH) } as ViewStyle,
  buttons: { paddingBottom: Styles.GUTTER },
  version: {
    marginTop: Styles.GUTTER_SMALL,
    opacity: 0.5,
    fontSize: Styles.FONT_SIZE_SMALL,
    textAlign: 'center',
  },
});
