import { imageUrlToBase64 } from '../core/imageUrlToBase64';
import { type MenuItem, MenuLayoutType, type NavigationMenu } from './actions';

/** What a bar at the bottom has room for. */
const ROOM = 5;

const isBottom = ({ layout }: NavigationMenu) => layout === MenuLayoutType.BOTTOM;
const iconUrlOf = ({ style }: MenuItem) => style?.iconUrl ?? '';

/** The icons that a menu carries already, by their address. */
const iconsIn = (menu: NavigationMenu | undefined) =>
  new Map((menu?.items ?? []).map((item) => [iconUrlOf(item), item.style?.base64Icon]));

/** Cuts bottom menus to their room and puts the icons into them, so that the bar appears whole. */
export async function withBottomMenuIcons(
  menus: NavigationMenu[],
  held: NavigationMenu[] | null,
): Promise<NavigationMenu[]> {
  const icons = iconsIn(held?.find(isBottom));
  const wanted = new Set(menus.find(isBottom)?.items.slice(0, ROOM).map(iconUrlOf));
  const missing = [...wanted].filter((url) => url && !icons.get(url));
  await Promise.all(missing.map(async (url) => icons.set(url, await imageUrlToBase64(url))));

  const withIcon = (item: MenuItem): MenuItem => ({
    ...item,
    style: { ...item.style, base64Icon: icons.get(iconUrlOf(item)) ?? '' },
  });
  return menus.map((menu) =>
    isBottom(menu) ? { ...menu, items: menu.items.slice(0, ROOM).map(withIcon) } : menu,
  );
}
