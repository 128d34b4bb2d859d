/*
 * Checks the side menu helpers, which read the client's store themselves instead of receiving a
 * state.
 */
import { expect, test } from 'vitest';
import { createClientStore } from '../../../../test/clientStore';
import { MenuActions, type NavigationMenu } from './actions';
import { getSideMenu, isNavigatingBetweenPrimaryTabs } from './sideMenu';

const menu = (layout: NavigationMenu['layout'], ...sections: string[]): NavigationMenu => ({
  type: 'PRIMARY',
  layout,
  items: sections.map((section) => ({ type: 'SECTION', title: section, data: { section } })),
});

test('the last side menu is used, and primary tabs are the entries of the first menu', () => {
  const store = createClientStore();
  // No menus are loaded yet, so both helpers fall back to empty lists.
  expect(getSideMenu()).toEqual([]);
  expect(isNavigatingBetweenPrimaryTabs('Home', 'Browse')).toBe(false);

  const last = menu('SIDEBAR', 'sport');
  const menus = [menu('TOP', 'home', 'browse'), menu('SIDEBAR', 'home'), last, menu('TOP', 'news')];
  store.dispatch(MenuActions.fetchSuccess({ menus }));
  expect(getSideMenu()).toEqual(last.items);
  // Screen names are compared in lower case, so "Home" matches the section "home".
  expect(isNavigatingBetweenPrimaryTabs('Home', 'Browse')).toBe(true);
  // Sport is in a side menu, but not in the first menu.
  expect(isNavigatingBetweenPrimaryTabs('Home', 'Sport')).toBe(false);
});
