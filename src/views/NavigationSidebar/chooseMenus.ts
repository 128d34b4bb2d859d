import { isPanasonic } from '../../foundation/identity';
import {
  type MenuItem,
  MenuLayoutType,
  MenuType,
  type NavigationMenu,
} from '../../lib/store/menu/actions';
import { ROUTE_NAMES, STACK_NAMES, TabValues } from '../../navigation/routes';

const isViewID = ({ data }: MenuItem, name: keyof typeof TabValues): boolean =>
  data?.view?.toLowerCase() === TabValues[name];

const isPrimary = ({ type, layout }: NavigationMenu) =>
  type === MenuType.PRIMARY && layout === MenuLayoutType.SIDEBAR;
const isSecondary = ({ type, layout }: NavigationMenu) =>
  (type === MenuType.PRIMARY && layout === MenuLayoutType.TOP_RIGHT_UTILITIES) ||
  (type === MenuType.SECONDARY && layout === MenuLayoutType.TOP_RIGHT);

/** Returns the main menu and the smaller one below it, whose last entry is the account. */
export function chooseMenus(menus: NavigationMenu[]) {
  const [primary, secondary] = [menus.find(isPrimary), menus.find(isSecondary)];
  const isAccount = (item: MenuItem) => isViewID(item, STACK_NAMES.Account);
  return {
    primary: primary && {
      ...primary,
      items: primary.items.filter((item) => !isPanasonic || !isViewID(item, ROUTE_NAMES.Search)),
    },
    secondary: secondary && {
      ...secondary,
      items: [
        ...secondary.items.filter((item) => !isAccount(item)),
        ...secondary.items.filter(isAccount),
      ],
    },
  };
}
