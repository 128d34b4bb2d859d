import { contentReducer } from '../../src/lib/store/content/reducer';
import { getStore } from '../../src/lib/store/core/holder';
import { Watchlist } from '../../src/screens/Account/Watchlists/Watchlist';
import { control, render } from './focus';

import './service';

getStore()?.injectReducer('content', contentReducer);

/** Displays a watchlist, and a control in place of the side menu. */
export const openWatchlist = () =>
  render(
    control('SIDE_NAV_BAR-WATCHLISTS'),
    <Watchlist key="watchlist" watchlistExternalId="w" watchlistTitle="Mine" />,
  );
