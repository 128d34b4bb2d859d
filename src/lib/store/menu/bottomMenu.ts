import { imageUrlToBase64 } from '../core/imageUrlToBase64';
import { type MenuItem, MenuLayoutType, type NavigationMenu } from './actions';

/** Maximum number of entries that are displayed in a bottom menu. */
const MAX_ITEMS = 5;

const isBottom = ({ layout }: NavigationMenu) => layout === MenuLayoutType.BOTTOM;
const getIconUrl = ({ style }: MenuItem) => style?.iconUrl ?? '';

/** Returns the icons of a menu that were already downloaded, by their URL. */
const getLoadedIcons = (menu: NavigationMenu | undefined) =>
  new Map((menu?.items ?? []).map((item) => [getIconUrl(item), item.style?.base64Icon]));

/**
 * Shortens bottom menus to their maximum length and adds the downloaded icons. Icons that the previous
 * menus contain aren't downloaded again.
 */
export async function withBottomMenuIcons(
  menus: NavigationMenu[],
  previousMenus: NavigationMenu[] | null,
): Promise<NavigationMenu[]> {
  const icons = getLoadedIcons(previousMenus?.find(isBottom));
  const iconUrls = new Set(menus.find(isBottom)?.items.slice(0, MAX_ITEMS).map(getIconUrl));
  const missing = [...iconUrls].filter((url) => url && !icons.get(url));
  await Promise.all(missing.map(async (url) => icons.set(url, await imageUrlToBase64(url))));

  const withIcon = (item: MenuItem): MenuItem => ({
    ...item,
    style: { ...item.style, base64Icon: icons.get(getIconUrl(item)) ?? '' },
  });
  return menus.map((menu) =>
    isBottom(menu) ? { ...menu, items: menu.items.slice(0, MAX_ITEMS).map(withIcon) } : menu,
  );
}
