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
  /** On its way out of the list. */
  isLeaving?: boolean;
}

const none: ContentItem[] = [];

/** Says that a list was deleted elsewhere, and leads back to the others. */
function leaveDeleted(watchlistExternalId: Id) {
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

/** Who has gone on does not ask any more. */
const isAmongWatchlists = () =>
  [ROUTE_NAMES.Watchlist, ROUTE_NAMES.WatchlistsSelection].some(
    (name) => name === getActiveSceneName(),
  );

/** One watchlist with its titles, and the way out of it for them. */
export function useWatchlist(watchlistExternalId: Id) {
  const watchlist = useStore((state) =>
    WatchlistSelectors.getWatchlistById(state, watchlistExternalId),
  );
  const [answer, setAnswer] = useState<'none' | 'list' | 'deleted' | 'failure'>('none');
  const [leaving, setLeaving] = useState<ContentKey[]>([]);

  const fetch = useCallback(() => {
    const callback = (failure?: Failure) => {
      const problem = failure && isNotFound(failure) ? 'deleted' : 'failure';
      setAnswer(failure ? problem : 'list');
    };
    setAnswer('none');
    getStore()?.dispatch(
      WatchlistActions.fetchContentByIdRequest({ watchlistExternalId, callback }),
    );
  }, [watchlistExternalId]);
  useEffect(fetch, [fetch]);

  const isInFront = useIsScreenFocused();
  const isDeleted = answer === 'deleted';
  useEffect(() => {
    if (isDeleted && isInFront) leaveDeleted(watchlistExternalId);
  }, [isDeleted, isInFront, watchlistExternalId]);

  const remove = useCallback(
    (item: Entry) => {
      const key = keyOf(item);
      function callback(failure?: Failure) {
        setLeaving((keys) => keys.filter((other) => other !== key));
        if (!failure) return;
        if (!isNotFound(failure) && isAmongWatchlists()) showFailure();
        // Somebody else may have changed the list.
        fetch();
      }
      setLeaving((keys) => [...keys, key]);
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
    entries: (watchlist?.content ?? none).map(
      (item): Entry => (leaving.includes(keyOf(item)) ? { ...item, isLeaving: true } : item),
    ),
    /** A list that was opened before is there at once. */
    isLoading: !watchlist?.content && (answer === 'none' || isDeleted),
    hasFailed: !watchlist?.content && answer === 'failure',
    retry: fetch,
    isFetchingNext: useStore(
      (state) => WatchlistSelectors.getNormalizedState(state).isFetchingNextVods,
    ),
    askToRemove: useCallback(
      (item: Entry) => {
        if (item.isLeaving) return;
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
