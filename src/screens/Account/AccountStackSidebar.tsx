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
import { refreshHistory } from './accountNavigation';

/** The account's e-mail address or, if there is none, its id. */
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

/** The side menu of the account area, with its screens, the choice of the language and the sign-out. */
export const AccountStackSidebar = memo(
  function AccountStackSidebar({ state }: { state: DrawerState }) {
    const [activeTab, setActiveTab] = useState<View | null>(null);
    const routeName = state.routes[state.index]?.name ?? '';
    const isHistory = routeName === ROUTE_NAMES.History;
    // Load the history if the account area opens with it. Later, a press on its tab loads it.
    // biome-ignore lint/correctness/useExhaustiveDependencies: run when the menu opens
    useEffect(() => {
      if (isHistory) refreshHistory();
      // The menu only has a Subscriptions tab if there are plans, so load them. The Subscriptions
      // screen does this itself.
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
  // Extend the focus guide upwards, so that arrow keys also lead to the menu from controls at the top
  // of the screen.
  guide: {
    flex: 1,
    marginTop: -0.25 * Styles.DEVICE_HEIGHT,
    paddingTop: 0.25 * Styles.DEVICE_HEIGHT,
  },
  holder: {
    width: Styles.SIDEBAR_EXPANDED,
    // Reduce the distance to the logo, which has large margins.
    marginTop: -Styles.GUTTER_BIGGER,
    paddingHorizontal: Styles.GUTTER_BIG,
    paddingBottom: Styles.GUTTER_SMALL,
    fontSize: Styles.FONT_SIZE_SMALL,
    textAlign: 'center',
  },
  // Fade out the last tabs on small screens, where not all of them fit.
  menu: { flex: 1, overflow: 'hidden', mask: fadingOut(FADE_LENGTH) } as ViewStyle,
  buttons: { paddingBottom: Styles.GUTTER },
  version: {
    marginTop: Styles.GUTTER_SMALL,
    opacity: 0.5,
    fontSize: Styles.FONT_SIZE_SMALL,
    textAlign: 'center',
  },
});
