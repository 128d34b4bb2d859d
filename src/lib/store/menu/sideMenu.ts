import { getStore } from '../core/holder';
import { type MenuItem, MenuLayoutType, MenuType } from './actions';

const getMenus = () => getStore()?.getState().menu.menus ?? [];

/**
 * Returns the entries of the primary side menu. If the service has several such menus, the last one is
 * used.
 */
export const getSideMenu = (): MenuItem[] =>
  getMenus()
    .filter(({ type, layout }) => type === MenuType.PRIMARY && layout === MenuLayoutType.SIDEBAR)
    .at(-1)?.items ?? [];

/**
 * Whether both screens are entries of the service's first menu. Navigators can use this to select their
 * transition.
 */
export function isNavigatingBetweenPrimaryTabs(from: string, to: string): boolean {
  const sections = getMenus()[0]?.items.map(({ data }) => data?.section) ?? [];
  return [from, to].every((name) => sections.includes(name.toLocaleLowerCase()));
}
