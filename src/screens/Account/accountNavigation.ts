import { ACCOUNT_CARDS_PER_PAGE } from '../../foundation/theme/cards';
import { AccountActions } from '../../lib/store/account/actions';
import { ContentActions } from '../../lib/store/content/actions';
import { refreshSection } from '../../lib/store/content/refresh';
import { ContentSection, Endpoints } from '../../lib/store/content/vocabulary';
import { getStore } from '../../lib/store/core/holder';
import { WatchlistActions } from '../../lib/store/watchlist/actions';
import { navigate } from '../../navigation/navigator';
import { ROUTE_NAMES, type RouteName, STACK_NAMES } from '../../navigation/routes';

/**
 * Page size of the history and of the favourites. The service returns each list as a single row, which
 * it calls a bucket.
 */
const pageSize = { resultPerPage: ACCOUNT_CARDS_PER_PAGE, bucketPerPage: 1 };

const open = (screen: RouteName, params?: object) =>
  navigate(STACK_NAMES.Account, { screen, params });

function fetchList(section: string, endpoint: string) {
  getStore()?.dispatch(
    ContentActions.fetchContentRequest({ section, endpoint, sectionProps: pageSize }),
  );
}

export const fetchFavourites = () => fetchList(ContentSection.FAVOURITE, Endpoints.FAVOURITE);
export const fetchHistory = () => fetchList(ContentSection.HISTORY, Endpoints.HISTORY);

/**
 * Clears the history and requests its first page. Call this when the viewer opens the history:
 * `fetchHistory` would also request the later pages that were loaded before.
 */
export const refreshHistory = () =>
  refreshSection(ContentSection.HISTORY, Endpoints.HISTORY, pageSize);

/**
 * Opens the viewer's history. Its content is requested first, so that it loads while the screen opens.
 */
export function navigateToHistory() {
  refreshHistory();
  open(ROUTE_NAMES.History);
}

export function navigateToFavourite() {
  refreshSection(ContentSection.FAVOURITE, Endpoints.FAVOURITE, pageSize);
  open(ROUTE_NAMES.Favourite);
}

let visitCount = 0;

export function navigateToWatchLists() {
  getStore()?.dispatch(WatchlistActions.fetchRequest());
  open(STACK_NAMES.Watchlists, {
    screen: ROUTE_NAMES.WatchlistsSelection,
    // Pass a new number on each visit, so that the grid starts at its top: it may still be mounted from
    // the previous visit.
    params: { visit: ++visitCount },
    // If a watchlist is open, close it, so that the grid of all watchlists is displayed.
    pop: true,
  });
}

export function navigateToPreferences() {
  getStore()?.dispatch(AccountActions.fetchUserPreferencesRequest());
  open(ROUTE_NAMES.Preferences);
}

// Only open the screen: the Subscriptions and Partitions screens request their content themselves.
export const navigateToSubscription = () => open(ROUTE_NAMES.Subscriptions);
export const navigateToPartitions = () => open(ROUTE_NAMES.Partitions);
