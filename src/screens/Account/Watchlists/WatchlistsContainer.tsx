import { ListError } from '../../../components/ListError';
import { Loader } from '../../../components/Loader';
import { useLoadError } from '../../../components/useLoadError';
import { FocusKeys } from '../../../focus/focusKeys';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { ACCOUNT_PAGE_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import { getStore } from '../../../lib/store/core/holder';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { WatchlistActions } from '../../../lib/store/watchlist/actions';
import { fetchMoreWatchlists } from '../../../lib/store/watchlist/paging';
import { WatchlistSelectors } from '../../../lib/store/watchlist/selectors';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS, ERROR_TITLE_LABELS } from '../../../localisation/labelKeys';
import { navigate } from '../../../navigation/navigator';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { enterScreen } from '../../../views/NavigationSidebar/pressTab';
import { CardGrid } from '../CardGrid';
import { getGridVideoRows } from '../getGridVideoRows';
import { TitledPage } from '../TitledPage';
import { NoContentPage } from './NoContentPage';
import { WatchlistCard } from './WatchlistCard';

type Card = ReturnType<typeof getCards>[number];

function getCards(state: AppState) {
  const { ids, data } = WatchlistSelectors.getNormalizedState(state);
  return ids.map((id) => {
    const { name, thumbnails } = data[id] ?? {};
    return { watchlistExternalId: id, id, name, title: name, thumbnails };
  });
}

const renderCard = ({ item, focused }: { item: Card; focused: boolean }) => (
  <WatchlistCard cardContent={item} focused={focused} />
);

function open({ watchlistExternalId, name }: Card) {
  navigate(ROUTE_NAMES.Watchlist, { watchlistExternalId, watchlistTitle: name });
  enterScreen(ROUTE_NAMES.Watchlist);
}

const reload = () => {
  getStore()?.dispatch(WatchlistActions.fetchRequest());
};

function Watchlists({ visit }: { visit?: number }) {
  const cards = useStore(getCards);
  const { isFetching, isFetchingNext, error } = useStore(({ watchlist }: AppState) => watchlist);
  const { translate } = useTranslate();
  const hasFailed = error !== undefined && cards.length === 0;
  const { hasError, retry } = useLoadError(
    { hasFailed, isFetching, hasContent: cards.length > 0 },
    reload,
  );
  if (cards.length === 0) {
    if (hasError) return <ListError onRetry={retry} />;
    if (isFetching) return <Loader />;
    return <NoContentPage message={translate(ERROR_TITLE_LABELS.NO_CONTENT_AVAILABLE)} />;
  }
  return (
    <CardGrid
      key={visit}
      rows={getGridVideoRows(cards, ACCOUNT_PAGE_CARDS_PER_ROW)}
      rowKey={FocusKeys.WATCHLISTS_SUFFIX}
      cardKey={FocusKeys.WATCHLISTS_CARD_ROW}
      renderCard={renderCard}
      onCardPress={open}
      fetchNext={fetchMoreWatchlists}
      isFetchingNext={isFetchingNext}
    />
  );
}

/** The screen with all watchlists of the viewer, including those that others have shared. */
export const WatchlistsContainer = ({ visit }: { visit?: number }) => (
  <ScreenContainer screenName={ROUTE_NAMES.WatchlistsSelection} isAccountScreen>
    <TitledPage title={BUTTON_LABELS.MY_WATCHLISTS}>
      <Watchlists visit={visit} />
    </TitledPage>
  </ScreenContainer>
);
