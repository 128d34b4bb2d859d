import { useCallback, useEffect, useState } from 'react';
import { getState, getStore } from '../../lib/store/core/holder';
import { LiveEventActions } from '../../lib/store/liveEvent/actions';
import { LiveEventSelectors } from '../../lib/store/liveEvent/selectors';
import { useStore } from '../../lib/store/useStore';

const rpp = 10;

/** The events that are live, asked for anew each time that they are shown. */
export function useLiveData() {
  const [getData] = useState(LiveEventSelectors.makeGetData);
  const data = useStore(getData);
  useEffect(() => {
    getStore()?.dispatch(LiveEventActions.fetchRequest({ rpp, p: 1 }));
  }, []);

  const fetchNext = useCallback(() => {
    const {
      ids = [],
      isFetching,
      isFetchingNext,
      totalResults = 0,
    } = LiveEventSelectors.getState(getState()) ?? {};
    if (isFetching || isFetchingNext || ids.length >= totalResults) return;
    // Counted by what has arrived, so that a page that failed is asked for again.
    const p = Math.floor(ids.length / rpp) + 1;
    getStore()?.dispatch(LiveEventActions.fetchNextPageRequest({ rpp, p }));
  }, []);
  return { data, fetchNext };
}
