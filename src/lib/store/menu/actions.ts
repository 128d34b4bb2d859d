import { stringEnum } from '../../../foundation/stringEnum';
import { creators } from '../core/actions';

export const MenuType = stringEnum('PRIMARY', 'SECONDARY');
export const MenuLayoutType = stringEnum(
  'TOP',
  'BOTTOM',
  'LEFT',
  'SIDEBAR',
  'TOP_LEFT',
  'TOP_RIGHT',
  'TOP_RIGHT_UTILITIES',
  'HAMBURGER',
  'FOLDER',
  'STANDALONE_PAGE',
);
export type MenuLayoutType = keyof typeof MenuLayoutType;
export const MenuItemType = stringEnum(
  'LIST_DATA',
  'OUTBOUND_LINK',
  'LINK_IN_CONTAINER',
  'SECTION',
  'VIEW',
  'PLUGIN_LINK',
);

export interface MenuItem {
  type: keyof typeof MenuItemType;
  title?: string;
  /** The target of the entry: a section of the service, or a view of the client. */
  data?: { section?: string; view?: string };
  style?: { iconUrl?: string; base64Icon?: string; featured?: boolean };
}

export interface NavigationMenu {
  type: keyof typeof MenuType;
  layout: MenuLayoutType;
  items: MenuItem[];
}

/** A menu entry in the format of the service's older API, which has only one menu. */
export interface LegacyMenuItem extends Omit<MenuItem, 'data' | 'style'> {
  externalDataTable?: { title?: string };
  featured?: boolean;
}

export interface MenuRequest {
  deviceType: string;
  legacy?: boolean;
  downloadBottomTabIcons?: boolean;
  callback?: () => void;
}

const action = creators('Menu');
export const MenuActions = {
  fetchRequest: action<MenuRequest>('FETCH_REQUEST'),
  fetchSuccess: action<{ menus: NavigationMenu[] }>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
  /**
   * Dispatched when the viewer tries to open a menu that failed to load, so that the menu is requested
   * again soon.
   */
  missed: action('MISSED'),
  legacyFetchSuccess: action<LegacyMenuItem[]>('LEGACY_FETCH_SUCCESS'),
};
