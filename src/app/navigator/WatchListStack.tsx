/*
 * Nests the watchlists in a stack of their own, which `AccountStack` displays instead of the
 * favourites if the settings enable watchlists. The list stays mounted while a single watchlist
 * covers it.
 */
import { getTheme } from '../../foundation/theme/theme';
import { ROUTE_NAMES } from '../../navigation/routes';
import { withMappedNavigationProps } from '../../navigation/withMappedNavigationProps';
import { lazyScreen } from './lazyScreen';
import { createStackNavigator } from './StackNavigator';

const Stack = createStackNavigator();

/**
 * Create lazy screens outside the component: a new one per render would be remounted and would
 * lose its count of failed loads.
 */
const WatchlistsContainer = withMappedNavigationProps(
  lazyScreen(
    async () =>
      (await import('../../screens/Account/Watchlists/WatchlistsContainer')).WatchlistsContainer,
  ),
);
const Watchlist = withMappedNavigationProps(
  lazyScreen(async () => (await import('../../screens/Account/Watchlists/Watchlist')).Watchlist),
);

/** The list of the viewer's watchlists, and the screen of a single watchlist. */
export const WatchListStack = () => (
  <Stack.Navigator cardStyle={{ backgroundColor: getTheme().BACKGROUND_COLOR }}>
    <Stack.Screen name={ROUTE_NAMES.WatchlistsSelection} component={WatchlistsContainer} />
    <Stack.Screen name={ROUTE_NAMES.Watchlist} component={Watchlist} />
  </Stack.Navigator>
);
