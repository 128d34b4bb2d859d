import type { Ref } from 'react';
import type { View } from 'react-native';
import type { MenuItem, NavigationMenu } from '../../lib/store/menu/actions';
import { MenuItemType } from '../../lib/store/menu/actions';
import { ROUTE_NAMES } from '../../navigation/routes';
import { getTabId, pressTab } from './pressTab';
import { Tab } from './Tab';
import { TabList } from './TabList';
import { isLiveTab, useShouldHideTab } from './useShouldHideTab';

interface Props {
  menu: NavigationMenu | undefined;
  isSecondaryMenu: boolean;
  shouldRestoreFocus: boolean;
  /** Called when a tab is pressed, before the tab opens anything. */
  onPressCallback: () => void;
  /** Name of the current screen. `routeParams` are the parameters with which it was opened. */
  routeName: string;
  routeParams: { section?: string };
  setIsLiveTabOpen: (isOpen: boolean) => void;
  /** Receives the tab that gets the focus when the viewer enters the menu. */
  entryTabRef: Ref<View>;
  /**
   * Receives a function that scrolls back to the tab of the current screen. Call the function when the
   * focus has left the menu.
   */
  resetScrollRef?: Ref<() => void>;
}

function isActive(item: MenuItem, { routeName, routeParams }: Props): boolean {
  const id = getTabId(item);
  const isShownSection =
    item.type === MenuItemType.SECTION &&
    routeName === ROUTE_NAMES.CustomSection &&
    routeParams.section === id;
  return isShownSection || routeName.toUpperCase() === id.toUpperCase();
}

/** The upper or the lower part of the main menu. The service configures its tabs. */
export function MainStackMenu(props: Props) {
  const { menu, isSecondaryMenu, shouldRestoreFocus } = props;
  const { onPressCallback, setIsLiveTabOpen, entryTabRef, resetScrollRef } = props;
  const { shouldHideTab: isNothingLive } = useShouldHideTab(ROUTE_NAMES.LiveNowPlaylist);
  const items = (menu?.items ?? []).filter((item) => !isNothingLive || !isLiveTab(getTabId(item)));
  const active = items.find((item) => isActive(item, props));
  // If the current screen has no tab, for example after a deep link, let the viewer enter the menu at
  // the first tab.
  const entryTab = active ?? (isSecondaryMenu ? undefined : items[0]);
  return (
    <TabList
      data={items}
      keyExtractor={getTabId}
      shownKey={entryTab && getTabId(entryTab)}
      resetScrollRef={resetScrollRef}
      renderItem={({ item, index, onFocusChange }) => (
        <Tab
          key={getTabId(item)}
          title={item.title ?? ''}
          section={getTabId(item)}
          iconUrl={item.style?.iconUrl}
          isActive={item === active}
          focusRef={item === entryTab ? entryTabRef : undefined}
          isFirstTab={index === 0 && !isSecondaryMenu}
          isLastTab={index === items.length - 1 && isSecondaryMenu}
          isFocusRestorable={shouldRestoreFocus}
          onFocusChange={onFocusChange}
          onPress={() => {
            onPressCallback();
            // Close the panel of live events, or cancel its opening.
            setIsLiveTabOpen(false);
            pressTab(item, () => setIsLiveTabOpen(true));
          }}
        />
      )}
    />
  );
}
