import { on, reducerOf } from '../core/reducers';
import { MenuActions, type NavigationMenu } from './actions';
import { MenuTransformer } from './transformer';

interface MenuState {
  /** Null until the first response. */
  menus: NavigationMenu[] | null;
  isFetching: boolean;
  /** Whether the pending request also downloads the icons of the bottom menu. */
  isBottomMenuLoading: boolean;
  error: boolean;
}

const settled = { isFetching: false, isBottomMenuLoading: false, error: false };

/** Stores the service's menus for this type of device. */
export const menuReducer = reducerOf<MenuState>(
  { menus: null, ...settled },
  on(MenuActions.fetchRequest, (state, { downloadBottomTabIcons }) => ({
    ...state,
    isFetching: true,
    isBottomMenuLoading: Boolean(downloadBottomTabIcons),
    error: false,
  })),
  on(MenuActions.fetchSuccess, (_, { menus }) => ({ menus, ...settled })),
  on(MenuActions.legacyFetchSuccess, (_, items) => ({
    menus: MenuTransformer.normalizeLegacyData(items),
    ...settled,
  })),
  on(MenuActions.fetchFailure, ({ menus }) => ({ menus, ...settled, error: true })),
);
