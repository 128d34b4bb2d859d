/*
 * Checks what a change of the navigation state causes: the focus moves to the displayed screen, an
 * old search query is cleared, and remembered controls of closed screens are dropped. The tests
 * pass handmade states straight to the handler, so no navigator is rendered.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createClientStore } from '../../test/clientStore';
import { currentFocusKeyRef, screenFocusKeys } from '../focus/focusMemory';
import { setFocus } from '../focus/registry';
import { SearchActions } from '../lib/store/search/actions';
import { searchReducer } from '../lib/store/search/reducer';
import { onNavigationStateChange } from './onNavigationStateChange';

vi.mock('../focus/registry', () => ({ setFocus: vi.fn() }));

let store: ReturnType<typeof createClientStore>;

// A new store for each test keeps a query from leaking into the next case.
beforeEach(() => {
  store = createClientStore();
  store.injectReducer('search', searchReducer);
});

interface TestRoute {
  name: string;
  state?: { index: number; routes: TestRoute[] };
}
/**
 * Creates a navigation state from the names of the displayed routes, from the root to the current
 * screen. Each navigator in this state also has a route that isn't displayed.
 */
function stateOf(name: string, ...below: string[]): NonNullable<TestRoute['state']> {
  // For Main and Home, the result holds Other and Main at the root, and Main's own state holds
  // Other and Home. The last name gets no `state`.
  const [next, ...rest] = below;
  const front = { key: `${name}-1`, name, ...(next && { state: stateOf(next, ...rest) }) };
  return { index: 1, routes: [{ name: 'Other' }, front] };
}

test.each([
  [['Main', 'Home'], 'SCREEN-HOME'],
  [['VideoPlayer'], 'SCREEN-VIDEOPLAYER'],
  [['Account', 'Watchlists', 'Watchlist'], 'SCREEN-WATCHLIST'],
  [['Account', 'Watchlists', 'Watchlist', 'Deeper'], 'SCREEN-WATCHLIST'],
  // The state of the nested navigator is missing until that navigator has been rendered.
  [['Main'], 'SCREEN-MAIN'],
])('on the route %j, the focus moves to %s', ([root = '', ...below], key) => {
  onNavigationStateChange(stateOf(root, ...below));
  expect(setFocus).toHaveBeenLastCalledWith(key);
});

test('the focus stays in the menu of the account when the screens next to it change', () => {
  // Forget the calls of the cases above, which would make the check for no calls fail.
  vi.mocked(setFocus).mockClear();
  currentFocusKeyRef.current = 'SIDE_NAV_BAR-HISTORY';
  onNavigationStateChange(stateOf('Account', 'History'));
  expect(setFocus).not.toHaveBeenCalled();
  // The mocked `setFocus` leaves the remembered key in the menu, yet leaving the account moves the
  // focus.
  onNavigationStateChange(stateOf('Main', 'Home'));
  expect(setFocus).toHaveBeenCalledWith('SCREEN-HOME');
});

test.each([
  ['Main', 'Home', ''],
  ['Main', 'Search', 'storm'],
  ['VideoPlayer', undefined, 'storm'],
])('after a search, opening %s with %s results in the query "%s"', (root, screen, query) => {
  // Only Home clears the query, while Search and the player keep it.
  store.dispatch(SearchActions.fetchSearchRequest('storm'));
  onNavigationStateChange(stateOf(root, ...(screen ? [screen] : [])));
  expect(store.getState().search?.query).toBe(query);
});

test('the focused controls of closed screens are forgotten, those of covered screens are not', () => {
  // The keys follow the pattern of `stateOf`. Login isn't in the state below, so its entry has to
  // go.
  Object.assign(screenFocusKeys, { 'Home-1': 'CARD-7', 'Main-1': 'TAB', 'Login-1': 'EMAIL' });
  const state = stateOf('Main', 'Home');
  // The alert is current, but Main and Home are still in the state and keep their entries.
  onNavigationStateChange({ index: 0, routes: [{ name: 'Alert' }, ...state.routes] });
  expect(screenFocusKeys).toEqual({ 'Home-1': 'CARD-7', 'Main-1': 'TAB' });
});
