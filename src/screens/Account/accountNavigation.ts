import { ACCOUNT_CARDS_PER_PAGE } from '../../foundation/theme/cards';
import { AccountActions } from '../../lib/store/account/actions';
import { ContentActions } from '../../lib/store/content/actions';
import { ContentSection, Endpoints } from '../../lib/store/content/vocabulary';
import { getStore } from '../../lib/store/core/holder';
import { WatchlistActions } from '../../lib/store/watchlist/actions';
import { navigate } from '../../navigation/navigator';
import { ROUTE_NAMES, type RouteName, STACK_NAMES } from '../../navigation/routes';

/** How the first page of the viewer's own lists is asked for. */
const accountListProps = { resultPerPage: ACCOUNT_CARDS_PER_PAGE, bucketPerPage: 1 };

const open = (screen: RouteName, params?: object) =>
  navigate(STACK_NAMES.Account, { screen, params });

function fetchList(section: string, endpoint: string) {
  getStore()?.dispatch(
    ContentActions.fetchContentRequest({ section, endpoint, sectionProps: accountListProps }),
  );
}

export const fetchFavourites = () => fetchList(ContentSection.FAVOURITE, Endpoints.FAVOURITE);
export const fetchHistory = () => fetchList(ContentSection.HISTORY, Endpoints.HISTORY);

/** What a screen of the account shows is on its way before the screen is. */
export function navigateToHistory() {
  fetchHistory();
  open(ROUTE_NAMES.History);
}

export function navigateToFavourite() {
  fetchFavourites();
  open(ROUTE_NAMES.Favourite);
}

let visit = 0;

export function navigateToWatchLists() {
  getStore()?.dispatch(WatchlistActions.fetchRequest());
  open(STACK_NAMES.Watchlists, {
    screen: ROUTE_NAMES.WatchlistsSelection,
    // The grid is held meanwhile, and each visit begins at its top.
    params: { visit: ++visit },
    // A list that was opened gives way to the grid below it.
    pop: true,
  });
}

export function navigateToPreferences() {
  getStore()?.dispatch(AccountActions.fetchUserPreferencesRequest());
  open(ROUTE_NAMES.Preferences);
}

// Both ask for what they show themselves.
export const navigateToSubscription = () => open(ROUTE_NAMES.Subscriptions);
export const navigateToPartitions = () => open(ROUTE_NAMES.Partitions);
