import { api, dataOf } from '../core/api';
import { every } from '../core/workflows';
import { type LegacyMenuItem, MenuActions, type NavigationMenu } from './actions';
import { withBottomMenuIcons } from './bottomMenu';

export const MenuApi = {
  get: (deviceType: string) =>
    dataOf(
      api.get<{ menus?: NavigationMenu[] }>(`/navigation/menu/${encodeURIComponent(deviceType)}`),
    ),
  getLegacy: () => dataOf(api.get<LegacyMenuItem[]>('/menu-items')),
};

export const menuSagas = [
  every(MenuActions.fetchRequest, {
    name: 'menu:saga:handleFetchMenusRequest',
    async ask({ deviceType, legacy, downloadBottomTabIcons }, { menu }) {
      if (legacy) return MenuActions.legacyFetchSuccess(await MenuApi.getLegacy());
      const { menus = [] } = await MenuApi.get(deviceType);
      return MenuActions.fetchSuccess({
        menus: downloadBottomTabIcons ? await withBottomMenuIcons(menus, menu.menus) : menus,
      });
    },
    success: (answer) => answer,
    failure: () => MenuActions.fetchFailure(),
    onSuccess({ legacy, callback }) {
      if (!legacy) callback?.();
    },
  }),
];
