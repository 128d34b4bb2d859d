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

function elementsOf({ current: root }: RefObject<HTMLElement | null>): Elements {
  const [list, icon] = (root?.children ?? []) as unknown as HTMLElement[];
  if (!root || !list || !icon) throw new Error('The menu is not drawn');
  return { root, list, icon };
}

const itemsIn = (list: HTMLElement) => [...list.querySelectorAll<HTMLElement>('.tk-menu__item')];

/** Where the viewer comes into the list. */
const entranceOf = (items: HTMLElement[]) =>
  items.find((item) => item.matches('[aria-checked="true"]')) ?? items.at(-1);

/** Up leads from the icon into the list, and down from the end of each column back to the icon. */
function joinByArrows({ list, icon }: Elements) {
  const items = itemsIn(list);
  setFocusRole(icon, { neighbours: { up: entranceOf(items) } });
  // The seek bar may lie behind the list, and be as near as the next item.
  for (const item of items) {
    setFocusRole(item, { neighbours: { down: item.nextElementSibling ?? icon } });
  }
  setFocusRole(list, { onFocus: (item) => item.scrollIntoView({ block: 'nearest' }) });
}

/** Opens a menu while the pointer or the focus is there. Its element holds the list, then the icon. */
export function useHoverMenu(menuRoot: RefObject<HTMLElement | null>) {
  const [menu] = useState(() => new MenuCommon(menuRoot));
  const [isOpen, setIsOpen] = useState(false);
  useKeepControlsVisible(isOpen);

  useLayoutEffect(() => {
    const { root, list, icon } = elementsOf(menuRoot);
    // Another menu that opens closes this one without a word.
    const observer = new MutationObserver(() => {
      setIsOpen(menu.isOpen);
      if (menu.isOpen || !list.contains(document.activeElement)) return;
      // What is hidden would lose the focus to any other control. The menu that opened would take it
      // for a viewer who leaves.
      takeFocus(document.querySelector<HTMLElement>('.tk-menu--active > .tk-menu__icon') ?? icon);
    });
    observer.observe(root, { attributeFilter: ['class'] });
    const followFocus = ({ target, relatedTarget }: FocusEvent) => {
      if (!root.contains(target as Node)) menu.closeMenu();
      else if (!root.contains(relatedTarget as Node | null)) menu.mouseEnter();
    };
    // Further down, the focus engine keeps it from everybody.
    document.addEventListener('focusin', followFocus, true);
    return () => {
      observer.disconnect();
      document.removeEventListener('focusin', followFocus, true);
    };
  }, [menu, menuRoot]);
  useLayoutEffect(() => joinByArrows(elementsOf(menuRoot)));
  useEffect(() => {
    if (!isOpen) return;
    return onBackKey(() => {
      menu.closeMenu();
      absorbBackKey();
      return true;
    });
  }, [isOpen, menu]);
  const enter = () => {
    menu.mouseEnter();
    const entrance = entranceOf(itemsIn(elementsOf(menuRoot).list));
    if (entrance) takeFocus(entrance);
  };
  return { menu, isOpen, enter };
}
