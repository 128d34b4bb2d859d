import { useCallback, useEffect, useState } from 'react';
import { useRetry } from '../../components/useRetry';
import { getState, getStore } from '../../lib/store/core/holder';
import { fetchLiveEvents } from '../../lib/store/initialisation';
import { LIVE_EVENTS_PER_PAGE, LiveEventActions } from '../../lib/store/liveEvent/actions';
import { renewLiveEvents } from '../../lib/store/liveEvent/renewal';
import { LiveEventSelectors } from '../../lib/store/liveEvent/selectors';
import { useStore } from '../../lib/store/useStore';

/**
 * Requests the live events, and retries after a failure. Returns the loaded events and a function that
 * requests more of them.
 */
export function useLiveData() {
  const [getData] = useState(LiveEventSelectors.makeGetData);
  const data = useStore(getData);
  const { error = false, isFetching = false } = useStore(LiveEventSelectors.getState) ?? {};
  useRetry({ isMissing: error, isFetching }, renewLiveEvents);
  useEffect(() => {
    fetchLiveEvents();
  }, []);

  const fetchNext = useCallback(() => {
    const {
      ids = [],
      isFetching,
      isFetchingNext,
      totalResults = 0,
    } = LiveEventSelectors.getState(getState()) ?? {};
    if (isFetching || isFetchingNext || ids.length >= totalResults) return;
    // Calculate the page from the number of loaded events, so that a failed page is requested again.
    const p = Math.floor(ids.length / LIVE_EVENTS_PER_PAGE) + 1;
    const page = { p, rpp: LIVE_EVENTS_PER_PAGE };
    getStore()?.dispatch(LiveEventActions.fetchNextPageRequest(page));
  }, []);
  return { data, fetchNext };
}
