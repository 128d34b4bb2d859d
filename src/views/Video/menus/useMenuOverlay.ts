import { useEffect, useState } from 'react';
import type { ValueOf } from '../../../foundation/stringEnum';
import { PANEL_ANIMATION_MS } from '../../../platform/PanelView';
import { OVERLAY_TYPE } from '../overlayTypes';

export type OverlayType = ValueOf<typeof OVERLAY_TYPE>;

interface Menu {
  type: OverlayType;
  isMenuVisible: boolean;
  /**
   * Number of times that a panel was opened. It is used as the panel's React key, so that each opened
   * panel starts with new state.
   */
  opening: number;
}

/**
 * Manages which panel is open over the video. A closed panel stays mounted until its animation is over.
 */
export function useMenuOverlay() {
  const [menu, setMenu] = useState<Menu>({
    type: OVERLAY_TYPE.NONE,
    isMenuVisible: false,
    opening: 0,
  });
  const { type, isMenuVisible, opening } = menu;
  const isClosing = type !== OVERLAY_TYPE.NONE && !isMenuVisible;
  useEffect(() => {
    if (!isClosing) return;
    const unmount = () => setMenu((now) => ({ ...now, type: OVERLAY_TYPE.NONE }));
    const timer = setTimeout(unmount, PANEL_ANIMATION_MS);
    return () => clearTimeout(timer);
  }, [isClosing]);
  return {
    menu,
    openMenu: (type: OverlayType) => setMenu({ type, isMenuVisible: true, opening: opening + 1 }),
    closeMenu: () => setMenu((now) => ({ ...now, isMenuVisible: false })),
  };
}
