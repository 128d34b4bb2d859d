import { type RefObject, useEffect, useLayoutEffect, useState } from 'react';
import { setFocusRole, takeFocus } from '../../../platform/focusEngine';
import { absorbBackKey, onBackKey } from '../../../platform/remote';
import { useKeepControlsVisible } from '../core/useKeepControlsVisible';
import { MenuCommon } from './MenuCommon';

interface Elements {
  root: HTMLElement;
  list: HTMLElement;
  icon: HTMLElement;
}

function getElements({ current: root }: RefObject<HTMLElement | null>): Elements {
  const [list, icon] = (root?.children ?? []) as unknown as HTMLElement[];
  if (!root || !list || !icon) throw new Error('The menu has no list or no icon');
  return { root, list, icon };
}

const getItems = (list: HTMLElement) => [...list.querySelectorAll<HTMLElement>('.tk-menu__item')];

/**
 * Returns the menu item that gets the focus first: the selected one or, if none is selected, the last
 * one, which is next to the icon.
 */
const findEntryItem = (items: HTMLElement[]) =>
  items.find((item) => item.matches('[aria-checked="true"]')) ?? items.at(-1);

/**
 * Connects the list and the icon of a menu for the arrow keys: up leads from the icon into the list,
 * and down from the last item of each column back to the icon.
 */
function connectWithArrowKeys({ list, icon }: Elements) {
  const items = getItems(list);
  setFocusRole(icon, { neighbours: { up: findEntryItem(items) } });
  // Set the target of the down key for each item. The key could otherwise lead to the seek bar behind
  // the list.
  for (const item of items) {
    setFocusRole(item, { neighbours: { down: item.nextElementSibling ?? icon } });
  }
  setFocusRole(list, { onFocus: (item) => item.scrollIntoView({ block: 'nearest' }) });
}

/**
 * Opens a menu while the pointer or the focus is in it. The first child of the `menuRoot` element must
 * be the list of the menu, and the second child its icon.
 */
export function useHoverMenu(menuRoot: RefObject<HTMLElement | null>) {
  const [menu] = useState(() => new MenuCommon(menuRoot));
  const [isOpen, setIsOpen] = useState(false);
  useKeepControlsVisible(isOpen);

  useLayoutEffect(() => {
    const { root, list, icon } = getElements(menuRoot);
    // Observe the class of this menu, because another menu removes the class when it opens.
    const observer = new MutationObserver(() => {
      setIsOpen(menu.isOpen);
      if (menu.isOpen || !list.contains(document.activeElement)) return;
      // The focus is still in the closed list. Move it to the menu that is open now or, if there is
      // none, to the icon of the closed menu.
      takeFocus(document.querySelector<HTMLElement>('.tk-menu--active > .tk-menu__icon') ?? icon);
    });
    observer.observe(root, { attributeFilter: ['class'] });
    const followFocus = ({ target, relatedTarget }: FocusEvent) => {
      if (!root.contains(target as Node)) menu.closeMenu();
      else if (!root.contains(relatedTarget as Node | null)) menu.mouseEnter();
    };
    // Listen in the capture phase, because the focus engine stops this event further down.
    document.addEventListener('focusin', followFocus, true);
    return () => {
      observer.disconnect();
      document.removeEventListener('focusin', followFocus, true);
    };
  }, [menu, menuRoot]);
  useLayoutEffect(() => connectWithArrowKeys(getElements(menuRoot)));
  useEffect(() => {
    if (!isOpen) return;
    return onBackKey(() => {
      menu.closeMenu();
      absorbBackKey();
      return true;
    });
  }, [isOpen, menu]);
  const focusList = () => {
    menu.mouseEnter();
    const entryItem = findEntryItem(getItems(getElements(menuRoot).list));
    if (entryItem) takeFocus(entryItem);
  };
  return { menu, isOpen, focusList };
}
