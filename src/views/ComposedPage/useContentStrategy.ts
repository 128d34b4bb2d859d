import type { Id } from '../../lib/store/content/model';
import type { WithCallback } from '../../lib/store/core/actions';
import { getState, getStore } from '../../lib/store/core/holder';
import { useStore } from '../../lib/store/useStore';
import type { ComposedPageType } from './ComposedPageContext';
import { contentStrategies } from './contentStrategies';

/** The videos of a playlist or a season, and the ways to more of them. */
export function useContentStrategy({ id, type }: { id: Id; type: ComposedPageType }) {
  const strategy = contentStrategies.get(type);
  const list = useStore((state) => strategy?.read(state, id));
  if (!strategy || !list) return undefined;
  return {
    ...list,
    fetchContent: (callback: WithCallback['callback']) =>
      void getStore()?.dispatch(strategy.firstPage(id, callback)),
    fetchNextPage() {
      // The viewer may have waited for it since, or it is on its way.
      const { isFetching, isFetchingNext, moreDataAvailable } = strategy.read(getState(), id);
      if (!moreDataAvailable || isFetching || isFetchingNext) return;
      getStore()?.dispatch(strategy.nextPage(id));
    },
  };
}
