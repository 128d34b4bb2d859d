import type { RealmSettingsDocument } from '../../../config/realmSettings';
import { useRealmSettings } from '../../foundation/realm/SettingsContext';
import { Styles } from '../../foundation/theme/metrics';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';
import { AccountStackSidebar } from '../../screens/Account/AccountStackSidebar';
import { hasPreferences } from '../../screens/Account/accountPages';
import { $authentication } from '../../session/authentication';
import type { DrawerState } from '../../views/NavigationSidebar/SidebarWrapper';
import { createDrawerNavigator } from './DrawerNavigator';
import { lazyScreen } from './lazyScreen';
import { WatchListStack } from './WatchListStack';

const Drawer = createDrawerNavigator();

const HistoryContainer = lazyScreen(
  async () => (await import('../../screens/Account/History/HistoryContainer')).HistoryContainer,
);
const FavouriteContainer = lazyScreen(
  async () =>
    (await import('../../screens/Account/Favourite/FavouriteContainer')).FavouriteContainer,
);
const SubscriptionsContainer = lazyScreen(
  async () =>
    (await import('../../screens/Account/Subscriptions/SubscriptionsContainer'))
      .SubscriptionsContainer,
);
const PreferencesContainer = lazyScreen(
  async () =>
    (await import('../../screens/Account/Preferences/PreferencesContainer')).PreferencesContainer,
);
const PartitionsContainer = lazyScreen(
  async () =>
    (await import('../../screens/Account/Partitions/PartitionsContainer')).PartitionsContainer,
);

const renderMenu = ({ state }: { state: DrawerState }) => <AccountStackSidebar state={state} />;

/** The screens of the viewer's account, next to a menu that is always open. */
export function AccountStack() {
  const settings: Partial<RealmSettingsDocument> = useRealmSettings() ?? {};
  return (
    <Drawer.Navigator
      drawerContent={renderMenu}
      drawerWidth={Styles.SIDEBAR_EXPANDED}
      // Leave the account screens when the back key is pressed. By default, the key would first return
      // to the first of these screens.
      backBehavior="none"
    >
      <Drawer.Screen name={ROUTE_NAMES.History} component={HistoryContainer} />
      {settings.watchlistsEnabled ? (
        <Drawer.Screen name={STACK_NAMES.Watchlists} component={WatchListStack} />
      ) : (
        <Drawer.Screen name={ROUTE_NAMES.Favourite} component={FavouriteContainer} />
      )}
      {/* Add the page of plans even while no plans are loaded, because a link or a button may open it. */}
      {!$authentication.isKidsProfile && (
        <Drawer.Screen name={ROUTE_NAMES.Subscriptions} component={SubscriptionsContainer} />
      )}
      {hasPreferences(settings) && (
        <Drawer.Screen name={ROUTE_NAMES.Preferences} component={PreferencesContainer} />
      )}
      <Drawer.Screen
        name={ROUTE_NAMES.Partitions}
        component={PartitionsContainer}
        options={{ unmountOnBlur: true }}
      />
    </Drawer.Navigator>
  );
}
