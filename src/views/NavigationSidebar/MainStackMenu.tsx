import type { Ref } from 'react';
import type { View } from 'react-native';
import type { MenuItem, NavigationMenu } from '../../lib/store/menu/actions';
import { MenuItemType } from '../../lib/store/menu/actions';
import { ROUTE_NAMES } from '../../navigation/routes';
import { idOf, pressTab } from './pressTab';
import { Tab } from './Tab';
import { TabList } from './TabList';
import { isLiveTab, useShouldHideTab } from './useShouldHideTab';

interface Props {
  menu: NavigationMenu | undefined;
  isSecondaryMenu: boolean;
  shouldRestoreFocus: boolean;
  /** Called first on every press. */
  onPressCallback: () => void;
  /** The screen in front, and what it was opened with. */
  routeName: string;
  routeParams: { section?: string };
  setIsLiveTabOpen: (isOpen: boolean) => void;
  /** Where the viewer comes to the menu. */
  entranceRef: Ref<View>;
  /** To be called when the focus has left the menu. */
  rest?: Ref<() => void>;
}

function isActive(item: MenuItem, { routeName, routeParams }: Props): boolean {
  const id = idOf(item);
  const isShownSection =
    item.type === MenuItemType.SECTION &&
    routeName === ROUTE_NAMES.CustomSection &&
    routeParams.section === id;
  return isShownSection || routeName.toUpperCase() === id.toUpperCase();
}

/** The tabs that the service has for one part of the main menu. */
export function MainStackMenu(props: Props) {
  const { menu, isSecondaryMenu, shouldRestoreFocus } = props;
  const { onPressCallback, setIsLiveTabOpen, entranceRef, rest } = props;
  const { shouldHideTab: isNothingLive } = useShouldHideTab(ROUTE_NAMES.LiveNowPlaylist);
  const items = (menu?.items ?? []).filter((item) => !isNothingLive || !isLiveTab(idOf(item)));
  const active = items.find((item) => isActive(item, props));
  // A page that was opened by a link may have no tab.
  const entrance = active ?? (isSecondaryMenu ? undefined : items[0]);
  return (
    <TabList
      data={items}
      keyExtractor={idOf}
      shownKey={entrance && idOf(entrance)}
      rest={rest}
      renderItem={({ item, index, onFocusChange }) => (
        <Tab
          key={idOf(item)}
          title={item.title ?? ''}
          section={idOf(item)}
          iconUrl={item.style?.iconUrl}
          isActive={item === active}
          focusRef={item === entrance ? entranceRef : undefined}
          isFirstTab={index === 0 && !isSecondaryMenu}
          isLastTab={index === items.length - 1 && isSecondaryMenu}
          isFocusRestorable={shouldRestoreFocus}
          onFocusChange={onFocusChange}
          onPress={() => {
            onPressCallback();
            pressTab(item, () => setIsLiveTabOpen(true));
          }}
        />
      )}
    />
  );
}
