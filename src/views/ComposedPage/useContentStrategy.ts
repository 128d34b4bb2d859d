import type { Id } from '../../lib/store/content/model';
import type { WithCallback } from '../../lib/store/core/actions';
import { getState, getStore } from '../../lib/store/core/holder';
import { useStore } from '../../lib/store/useStore';
import type { ComposedPageType } from './ComposedPageContext';
import { contentStrategies } from './contentStrategies';

/**
 * Returns the loaded videos of a playlist or a season, and functions that request the first and the
 * next videos. Returns undefined for films.
 */
export function useContentStrategy({ id, type }: { id: Id; type: ComposedPageType }) {
  const strategy = contentStrategies.get(type);
  const list = useStore((state) => strategy?.read(state, id));
  if (!strategy || !list) return undefined;
  return {
    ...list,
    fetchContent: (callback: WithCallback['callback']) =>
      void getStore()?.dispatch(strategy.firstPage(id, callback)),
    fetchNextPage() {
      // Read the store again: the next page may have been requested since the last render.
      const { isFetching, isFetchingNext, moreDataAvailable } = strategy.read(getState(), id);
      if (!moreDataAvailable || isFetching || isFetchingNext) return;
      getStore()?.dispatch(strategy.nextPage(id));
    },
  };
}
