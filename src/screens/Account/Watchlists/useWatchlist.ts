import { useCallback, useEffect, useState } from 'react';
import { showAlert } from '../../../alerts/showAlert';
import { showFailure } from '../../../alerts/showFailure';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import type { ContentItem, ContentKey, Id } from '../../../lib/store/content/model';
import { keyOf } from '../../../lib/store/content/normalise';
import { type Failure, isNotFound } from '../../../lib/store/core/failures';
import { getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';
import { WatchlistActions } from '../../../lib/store/watchlist/actions';
import { WatchlistSelectors } from '../../../lib/store/watchlist/selectors';
import { ALERTS, WATCHLIST_LABELS } from '../../../localisation/labelKeys';
import { getActiveSceneName, goBack } from '../../../navigation/navigator';
import { ROUTE_NAMES } from '../../../navigation/routes';

export interface Entry extends ContentItem {
  isBeingRemoved?: boolean;
}

const noContent: ContentItem[] = [];

/** Shows a message that the watchlist doesn't exist any more, and returns to the list of watchlists. */
function closeDeletedWatchlist(watchlistExternalId: Id) {
  function onPress() {
    goBack();
    getStore()?.dispatch(
      WatchlistActions.deleteRequest({ watchlistExternalId, watchlistExists: false }),
    );
  }
  showAlert({
    title: WATCHLIST_LABELS.DELETED,
    buttons: [{ text: ALERTS.OK, onPress, dismissAlert: true }],
  });
}

/**
 * Whether the viewer is still on a screen with watchlists. Errors of watchlists aren't displayed on
 * other screens.
 */
const isOnWatchlistScreen = () =>
  [ROUTE_NAMES.Watchlist, ROUTE_NAMES.WatchlistsSelection].some(
    (name) => name === getActiveSceneName(),
  );

/**
 * Loads a watchlist and its titles. Also returns a function with which the viewer can remove a title.
 */
export function useWatchlist(watchlistExternalId: Id) {
  const watchlist = useStore((state) =>
    WatchlistSelectors.getWatchlistById(state, watchlistExternalId),
  );
  const [result, setResult] = useState<'none' | 'list' | 'deleted' | 'failure'>('none');
  const [pendingRemovals, setPendingRemovals] = useState<ContentKey[]>([]);

  const fetch = useCallback(() => {
    const callback = (failure?: Failure) => {
      const problem = failure && isNotFound(failure) ? 'deleted' : 'failure';
      setResult(failure ? problem : 'list');
    };
    setResult('none');
    getStore()?.dispatch(
      WatchlistActions.fetchContentByIdRequest({ watchlistExternalId, callback }),
    );
  }, [watchlistExternalId]);
  useEffect(fetch, [fetch]);

  const isFocused = useIsScreenFocused();
  const isDeleted = result === 'deleted';
  useEffect(() => {
    if (isDeleted && isFocused) closeDeletedWatchlist(watchlistExternalId);
  }, [isDeleted, isFocused, watchlistExternalId]);

  const remove = useCallback(
    (item: Entry) => {
      const key = keyOf(item);
      function callback(failure?: Failure) {
        setPendingRemovals((keys) => keys.filter((other) => other !== key));
        if (!failure) return;
        if (!isNotFound(failure) && isOnWatchlistScreen()) showFailure();
        // After an error, reload the watchlist: it may have been changed on another device.
        fetch();
      }
      setPendingRemovals((keys) => [...keys, key]);
      const { id: contentId, type: contentType } = item;
      getStore()?.dispatch(
        WatchlistActions.removeContentRequest({
          watchlistExternalId,
          contentId,
          contentType,
          callback,
        }),
      );
    },
    [watchlistExternalId, fetch],
  );

  return {
    ...watchlist,
    entries: (watchlist?.content ?? noContent).map(
      (item): Entry =>
        pendingRemovals.includes(keyOf(item)) ? { ...item, isBeingRemoved: true } : item,
    ),
    /** False while a cached watchlist is reloaded, because its titles remain displayed. */
    isLoading: !watchlist?.content && (result === 'none' || isDeleted),
    hasFailed: !watchlist?.content && result === 'failure',
    retry: fetch,
    isFetchingNext: useStore(
      (state) => WatchlistSelectors.getNormalizedState(state).isFetchingNextVods,
    ),
    confirmRemoval: useCallback(
      (item: Entry) => {
        if (item.isBeingRemoved) return;
        showAlert({
          title: WATCHLIST_LABELS.REMOVAL,
          translatedSubTitle: item.title,
          buttons: [
            { text: ALERTS.DELETE, onPress: () => remove(item), dismissAlert: true },
            { text: ALERTS.CANCEL, dismissAlert: true },
          ],
        });
      },
      [remove],
    ),
  };
}
