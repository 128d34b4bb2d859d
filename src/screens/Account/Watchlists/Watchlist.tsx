/*
 * Displays one watchlist with a heading and, below it, an error, a loader, the grid of titles or a
 * message about the empty list. `useWatchlist` supplies the titles, the loading state and the
 * removal, and `useEditing` holds whether the viewer is editing. Editing changes both how the
 * cards look and what a press on them does. The grid asks for further titles through
 * `fetchMoreOfWatchlist`.
 */
import { ListError } from '../../../components/ListError';
import { Loader } from '../../../components/Loader';
import { useLoadError } from '../../../components/useLoadError';
import { BackPressComponent } from '../../../focus/BackPressComponent';
import { FocusKeys } from '../../../focus/focusKeys';
import { isInMenu } from '../../../focus/focusMemory';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { ACCOUNT_PAGE_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import type { Id } from '../../../lib/store/content/model';
import { WATCHLIST_OWNERSHIP } from '../../../lib/store/watchlist/actions';
import { fetchMoreOfWatchlist } from '../../../lib/store/watchlist/paging';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS, ERROR_TITLE_LABELS } from '../../../localisation/labelKeys';
import { goBack } from '../../../navigation/navigator';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { openCard } from '../../../views/ContentRow/cardPress';
import { CardGrid } from '../CardGrid';
import { getGridVideoRows } from '../getGridVideoRows';
import { TitledPage } from '../TitledPage';
import { EmptyWatchlist } from './EmptyWatchlist';
import { NoContentPage } from './NoContentPage';
import { renderCard, renderRemovableCard } from './titleCards';
import { useEditing } from './useEditing';
import { type Entry, useWatchlist } from './useWatchlist';
import { WatchlistHeading } from './WatchlistHeading';

interface Props {
  watchlistExternalId: Id;
  /**
   * Stands in for the name as long as `useWatchlist` returns none.
   */
  watchlistTitle?: string;
}

const open = (item: Entry) => openCard(item, { iuLevelFour: ROUTE_NAMES.Watchlist });

/**
 * Called when the viewer presses the back key. If the menu has the focus, closes the watchlist. The
 * client then handles the key as well, and leaves the account area.
 */
function closeFromMenu() {
  if (isInMenu()) goBack();
  return false;
}

/**
 * The screen of one watchlist. The viewer can remove its titles, unless somebody else has shared the
 * watchlist.
 */
export function Watchlist({ watchlistExternalId, watchlistTitle }: Props) {
  // `list` keeps the remaining fields, among them `hasFailed` and `retry`, which go through
  // `useLoadError` before they are used for display.
  const { entries, name, ownership, ...list } = useWatchlist(watchlistExternalId);
  const { isLoading, isFetchingNext, confirmRemoval } = list;
  const { hasError, retry } = useLoadError(
    { hasFailed: list.hasFailed, isFetching: isLoading },
    list.retry,
  );
  // Any other ownership, also one that isn't known yet, counts as the viewer's own.
  const isShared = ownership === WATCHLIST_OWNERSHIP.SHARED;
  // Editing is possible only with at least one title in a watchlist that isn't shared. When the
  // last title is removed, the argument becomes false.
  const { isEditing, toggleEditing } = useEditing(entries.length > 0 && !isShared);
  const { translate } = useTranslate();

  // Built outside the cases below, so the heading stays in place during loading, after an error
  // and above an empty list.
  const heading = (
    <WatchlistHeading
      name={name ?? watchlistTitle}
      isShared={isShared}
      isEditing={isEditing}
      toggleEditing={toggleEditing}
    />
  );
  // The order of the cases matters. Loading is checked before the number of entries, because a
  // list that is still loading may have none and would be announced as empty. An empty shared
  // watchlist gets a neutral message, since the advice on adding titles in `EmptyWatchlist` is
  // meant for the viewer's own lists. `renderCard` and `onCardPress` have to switch together:
  // otherwise, a press on a removable card would open the title, or a press on a normal card would
  // ask to remove it.
  return (
    <ScreenContainer
      screenName={ROUTE_NAMES.Watchlist}
      isAccountScreen
      // Give the focus to the titles first, not to the button above them.
      preferredChildFocusKey={`row-${FocusKeys.WATCHLIST}-0`}
    >
      <BackPressComponent callback={closeFromMenu} />
      <TitledPage title={BUTTON_LABELS.MY_WATCHLISTS} subheading={heading}>
        {hasError ? (
          <ListError onRetry={retry} />
        ) : isLoading ? (
          <Loader />
        ) : entries.length > 0 ? (
          <CardGrid
            rows={getGridVideoRows(entries, ACCOUNT_PAGE_CARDS_PER_ROW)}
            rowKey={FocusKeys.WATCHLIST}
            cardKey={FocusKeys.WATCHLIST_VIDEO_CARD}
            renderCard={isEditing ? renderRemovableCard : renderCard}
            onCardPress={isEditing ? confirmRemoval : open}
            fetchNext={() => fetchMoreOfWatchlist(watchlistExternalId)}
            isFetchingNext={isFetchingNext}
          />
        ) : isShared ? (
          <NoContentPage message={translate(ERROR_TITLE_LABELS.NO_CONTENT_AVAILABLE)} />
        ) : (
          <EmptyWatchlist />
        )}
      </TitledPage>
    </ScreenContainer>
  );
}
