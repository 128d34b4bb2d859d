import { type LegacyMenuItem, MenuLayoutType, MenuType, type NavigationMenu } from './actions';

export const MenuTransformer = {
  /** The old list of entries as the one menu of the client. */
  normalizeLegacyData: (items: LegacyMenuItem[]): NavigationMenu[] => [
    {
      type: MenuType.PRIMARY,
      layout: MenuLayoutType.TOP_LEFT,
      items: items.map((item) => ({
        ...item,
        data: { ...item.externalDataTable, view: item.externalDataTable?.title },
        style: { featured: item.featured },
      })),
    },
  ],
};
