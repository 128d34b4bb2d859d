import { expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import type { NavigationMenu } from '../../lib/store/menu/actions';

const menu = (
  type: NavigationMenu['type'],
  layout: NavigationMenu['layout'],
  ...views: string[]
): NavigationMenu => ({
  type,
  layout,
  items: views.map((view) => ({ type: 'VIEW', title: view, data: { view } })),
});

const main = menu('PRIMARY', 'SIDEBAR', 'home', 'Search');
const corner = menu('SECONDARY', 'TOP_RIGHT', 'account', 'search', 'settings');
const utilities = menu('PRIMARY', 'TOP_RIGHT_UTILITIES', 'help');

test.each([
  [
    'the account is the last entry of the secondary menu',
    'androidtv',
    [corner, main],
    'home Search',
    'search settings account',
  ],
  [
    'the first of several secondary menus is used',
    'androidtv',
    [main, utilities, corner],
    'home Search',
    'help',
  ],
  [
    'a secondary menu with another layout is ignored',
    'androidtv',
    [menu('SECONDARY', 'SIDEBAR', 'help')],
    undefined,
    undefined,
  ],
  [
    'Panasonic devices have no search in the main menu',
    'panasonic',
    [main, corner],
    'home',
    'search settings account',
  ],
])('%s', async (_, PLATFORM, menus, primary, secondary) => {
  vi.resetModules();
  vi.doMock('../../../config/build', () => environmentOf({ PLATFORM }));
  const { chooseMenus } = await import('./chooseMenus');
  const chosen = chooseMenus(menus);
  const titles = (menu?: NavigationMenu) => menu?.items.map(({ title }) => title).join(' ');
  expect([titles(chosen.primary), titles(chosen.secondary)]).toEqual([primary, secondary]);
});
