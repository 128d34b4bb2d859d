import { beforeEach, expect, test, vi } from 'vitest';
import { createClientStore } from '../../test/clientStore';
import { currentFocusKeyRef, screenFocusKeys } from '../focus/focusMemory';
import { setFocus } from '../focus/registry';
import { SearchActions } from '../lib/store/search/actions';
import { searchReducer } from '../lib/store/search/reducer';
import { onNavigationStateChange } from './onNavigationStateChange';

vi.mock('../focus/registry', () => ({ setFocus: vi.fn() }));

let store: ReturnType<typeof createClientStore>;

beforeEach(() => {
  store = createClientStore();
  store.injectReducer('search', searchReducer);
});

interface Place {
  name: string;
  state?: { index: number; routes: Place[] };
}
/** The routes from the root to the screen in front, each behind another one. */
function path(name: string, ...below: string[]): NonNullable<Place['state']> {
  const [next, ...rest] = below;
  const front = { key: `${name}-1`, name, ...(next && { state: path(next, ...rest) }) };
  return { index: 1, routes: [{ name: 'Other' }, front] };
}

test.each([
  [['Main', 'Home'], 'SCREEN-HOME'],
  [['VideoPlayer'], 'SCREEN-VIDEOPLAYER'],
  [['Account', 'Watchlists', 'Watchlist'], 'SCREEN-WATCHLIST'],
  [['Account', 'Watchlists', 'Watchlist', 'Deeper'], 'SCREEN-WATCHLIST'],
  // The drawer has not told yet what it shows.
  [['Main'], 'SCREEN-MAIN'],
])('on the way %j the focus goes to %s', ([root = '', ...below], key) => {
  onNavigationStateChange(path(root, ...below));
  expect(setFocus).toHaveBeenLastCalledWith(key);
});

test('the focus stays in the menu of the account while the screens beside it change', () => {
  vi.mocked(setFocus).mockClear();
  currentFocusKeyRef.current = 'SIDE_NAV_BAR-HISTORY';
  onNavigationStateChange(path('Account', 'History'));
  expect(setFocus).not.toHaveBeenCalled();
  onNavigationStateChange(path('Main', 'Home'));
  expect(setFocus).toHaveBeenCalledWith('SCREEN-HOME');
});

test.each([
  ['Main', 'Home', ''],
  ['Main', 'Search', 'storm'],
  ['VideoPlayer', undefined, 'storm'],
])('after a search, %s with %s leaves the query "%s"', (root, screen, query) => {
  store.dispatch(SearchActions.fetchSearchRequest('storm'));
  onNavigationStateChange(path(root, ...(screen ? [screen] : [])));
  expect(store.getState().search?.query).toBe(query);
});

test('the places on screens that are gone are forgotten, covered ones are kept', () => {
  Object.assign(screenFocusKeys, { 'Home-1': 'CARD-7', 'Main-1': 'TAB', 'Login-1': 'EMAIL' });
  const state = path('Main', 'Home');
  onNavigationStateChange({ index: 0, routes: [{ name: 'Alert' }, ...state.routes] });
  expect(screenFocusKeys).toEqual({ 'Home-1': 'CARD-7', 'Main-1': 'TAB' });
});
