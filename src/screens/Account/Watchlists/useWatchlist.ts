import { useCallback, useEffect, useState } from 'react';
import { showAlert } from '../../../alerts/showAlert';
import { showFailure } from '../../../alerts/showFailure';
import type { ContentItem, Id } from '../../../lib/store/content/model';
import type { Failure } from '../../../lib/store/core/failures';
import { getState, getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';
import { WatchlistActions } from '../../../lib/store/watchlist/actions';
import { WatchlistSelectors } from '../../../lib/store/watchlist/selectors';
import { ALERTS } from '../../../localisation/labelKeys';
import { getActiveSceneName } from '../../../navigation/navigator';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { useFollowedTitle } from './useFollowedTitle';

export interface Entry extends ContentItem {
  /** On its way out of the list. */
  isLeaving?: boolean;
}

const none: ContentItem[] = [];

/** One watchlist with its titles, and the way out of it for them. */
export function useWatchlist(watchlistExternalId: Id) {
  const watchlist = useStore((state) =>
    WatchlistSelectors.getWatchlistById(state, watchlistExternalId),
  );
  const titles = watchlist?.content ?? none;
  useFollowedTitle(titles);
  const [isAnswered, setAnswered] = useState(false);
  const [leaving, setLeaving] = useState<Entry>();

  const fetch = useCallback(() => {
    const callback = () => setAnswered(true);
    getStore()?.dispatch(
      WatchlistActions.fetchContentByIdRequest({ watchlistExternalId, callback }),
    );
  }, [watchlistExternalId]);
  useEffect(fetch, [fetch]);

  const remove = useCallback(
    (item: Entry) => {
      function callback(failure?: Failure) {
        setLeaving(undefined);
        // Who has gone on does not ask any more.
        if (failure && getActiveSceneName() === ROUTE_NAMES.Watchlist) showFailure();
        // The next page begins elsewhere now, or somebody else has changed the list.
        fetch();
      }
      setLeaving(item);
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
    entries: titles.map((item): Entry => (item === leaving ? { ...item, isLeaving: true } : item)),
    /** A list that was opened before is there at once. */
    isLoading: !watchlist?.content && !isAnswered,
    isFetchingNext: useStore(
      (state) => WatchlistSelectors.getNormalizedState(state).isFetchingNextVods,
    ),
    askToRemove: useCallback(
      (item: Entry) => {
        if (WatchlistSelectors.getNormalizedState(getState()).isRemovingVod) return;
        showAlert({
          title: 'videoDeletionPrompt',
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
