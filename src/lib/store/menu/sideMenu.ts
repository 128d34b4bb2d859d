import { getStore } from '../core/holder';
import { type MenuItem, MenuLayoutType, MenuType } from './actions';

// For navigators, which choose by the menu how they go from one screen to the other.

const getMenus = () => getStore()?.getState().menu.menus ?? [];

/** The entries of the side menu; of several such menus the last one counts. */
export const getSideMenu = (): MenuItem[] =>
  getMenus()
    .filter(({ type, layout }) => type === MenuType.PRIMARY && layout === MenuLayoutType.SIDEBAR)
    .at(-1)?.items ?? [];

/** Whether both screens are entries of the first menu. */
export function isNavigatingBetweenPrimaryTabs(from: string, to: string): boolean {
  const sections = getMenus()[0]?.items.map(({ data }) => data?.section) ?? [];
  return [from, to].every((name) => sections.includes(name.toLocaleLowerCase()));
}
