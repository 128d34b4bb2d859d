import { beforeEach, expect, test, vi } from 'vitest';
import { createClientStore } from '../../../test/clientStore';
import { AppLocusActions } from './appLocus';
import { ContentActions } from './content/actions';
import type { ContentItem } from './content/model';
import { contentReducer } from './content/reducer';
import { PopularActions } from './popular/actions';
import { popularReducer } from './popular/reducer';
import { PopularSelectors } from './popular/selectors';
import { createReader } from './useStore';

const film = (id: number, title = 'Dunes') => ({ id, type: 'VOD', title }) as ContentItem;

function createStoreWithVideos() {
  const store = createClientStore();
  store.injectReducer('content', contentReducer);
  store.injectReducer('popular', popularReducer);
  const pages = { page: 1, totalPages: 1 };
  store.dispatch(
    PopularActions.fetchPopularSuccess({
      popularEvents: { events: [], ...pages },
      popularVods: { vods: [film(1), film(2)], ...pages },
    }),
  );
  return store;
}
let store: ReturnType<typeof createStoreWithVideos>;
beforeEach(() => {
  store = createStoreWithVideos();
});

test('a selector that builds a new list returns the same object until its content changes', () => {
  const read = createReader();
  // Pass a new function each time, as a component does when it renders again.
  const row = () => read(store.getState(), (state) => PopularSelectors.getVodsState(state));
  const first = row();
  expect(first).toMatchObject({ contentList: [{ id: 1 }, { id: 2 }] });
  store.dispatch(ContentActions.fetchContentByIdSuccess(film(3)));
  expect(row()).toBe(first);
  store.dispatch(ContentActions.fetchContentByIdSuccess(film(2, 'Tides')));
  expect(row()).toMatchObject({ contentList: [{ id: 1 }, { title: 'Tides' }] });
});

test('the selector does not run when only other slices have changed', () => {
  const read = createReader();
  const selector = vi.fn(PopularSelectors.getVodsState);
  const { getState, dispatch } = store;
  read(getState(), selector);
  dispatch(AppLocusActions.setAppLocus({ status: 'background' }));
  read(getState(), selector);
  expect(selector).toHaveBeenCalledOnce();
  dispatch(PopularActions.fetchPopularRequest());
  expect(read(getState(), selector)).toMatchObject({ isFetching: true });
});
