import { beforeEach, expect, test, vi } from 'vitest';
import { createClientStore } from '../../../test/clientStore';
import { AppLocusActions } from './appLocus';
import { ContentActions } from './content/actions';
import type { ContentItem } from './content/model';
import { contentReducer } from './content/reducer';
import { PopularActions } from './popular/actions';
import { popularReducer } from './popular/reducer';
import { PopularSelectors } from './popular/selectors';
import { makeReader } from './useStore';

const film = (id: number, title = 'Dunes') => ({ id, type: 'VOD', title }) as ContentItem;

/** A store that knows of popular videos, and their row as a screen reads it. */
function shop() {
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
let store: ReturnType<typeof shop>;
beforeEach(() => {
  store = shop();
});

test('a row that is built at each reading is another one only when something in it changed', () => {
  const read = makeReader();
  // A component that is drawn again hands over another function.
  const row = () => read(store.getState(), (state) => PopularSelectors.getVodsState(state));
  const first = row();
  expect(first).toMatchObject({ contentList: [{ id: 1 }, { id: 2 }] });
  store.dispatch(ContentActions.fetchContentByIdSuccess(film(3)));
  expect(row()).toBe(first);
  store.dispatch(ContentActions.fetchContentByIdSuccess(film(2, 'Tides')));
  expect(row()).toMatchObject({ contentList: [{ id: 1 }, { title: 'Tides' }] });
});

test('nothing is built where the store changed elsewhere', () => {
  const read = makeReader();
  const selector = vi.fn(PopularSelectors.getVodsState);
  const { getState, dispatch } = store;
  read(getState(), selector);
  dispatch(AppLocusActions.setAppLocus({ status: 'background' }));
  read(getState(), selector);
  expect(selector).toHaveBeenCalledOnce();
  dispatch(PopularActions.fetchPopularRequest());
  expect(read(getState(), selector)).toMatchObject({ isFetching: true });
});
