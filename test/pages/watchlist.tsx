import { contentReducer } from '../../src/lib/store/content/reducer';
import { getStore } from '../../src/lib/store/core/holder';
import { Watchlist } from '../../src/screens/Account/Watchlists/Watchlist';
import { control, render } from './focus';

import './platform';

getStore()?.injectReducer('content', contentReducer);

/** An opened watchlist beside what stands for the menu. */
export const openWatchlist = () =>
  render(
    control('SIDE_NAV_BAR-WATCHLISTS'),
    <Watchlist key="watchlist" watchlistExternalId="w" watchlistTitle="Mine" />,
  );
