import { type LegacyMenuItem, MenuLayoutType, MenuType, type NavigationMenu } from './actions';

export const MenuTransformer = {
  /** Converts the entries of the older API to a list that contains one menu. */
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
