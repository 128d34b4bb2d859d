/*
 * Reads menus from the state by their layout. `getMenuState` adds the request flags, which are
 * shared by all layouts because one request loads every menu.
 */
import { selectorFactory } from '../core/selectors';
import type { AppState } from '../slices';
import type { MenuItem, MenuLayoutType, NavigationMenu } from './actions';

const getState = ({ menu }: AppState) => menu;

const getMenusByLayoutType = (state: AppState, layout: MenuLayoutType): NavigationMenu[] =>
  getState(state).menus?.filter((menu) => menu.layout === layout) ?? [];

const getMenuState = (state: AppState, layout: MenuLayoutType) => {
  const { error, isFetching } = getState(state);
  // Takes the first menu of the layout. There is none before the first response, which leads to an
  // empty list below.
  const [menu] = getMenusByLayoutType(state, layout);
  const data: MenuItem[] = menu?.items ?? [];
  return { data, error, isFetching };
};

/**
 * Selectors for screens that display one menu. The side menu doesn't use them, because it combines
 * several menus.
 */
export const MenuSelectors = {
  getState,
  getMenusByLayoutType,
  getMenuState,
  makeGetState: selectorFactory(getState),
  makeGetMenuByLayoutType: selectorFactory(getMenusByLayoutType),
  makeGetMenuState: selectorFactory(getMenuState),
};
