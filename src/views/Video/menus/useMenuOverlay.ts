import { useEffect, useState } from 'react';
import type { ValueOf } from '../../../foundation/sameNames';
import { PANEL_ANIMATION_MS } from '../../../platform/PanelView';
import { OVERLAY_TYPE } from '../overlayTypes';

export type OverlayType = ValueOf<typeof OVERLAY_TYPE>;

interface Menu {
  type: OverlayType;
  isMenuVisible: boolean;
  /** Another one each time, so that a panel begins anew. */
  opening: number;
}

/** Which panel is open beside the video. One that was closed is still drawn until it has gone. */
export function useMenuOverlay() {
  const [menu, setMenu] = useState<Menu>({
    type: OVERLAY_TYPE.NONE,
    isMenuVisible: false,
    opening: 0,
  });
  const { type, isMenuVisible, opening } = menu;
  const isLeaving = type !== OVERLAY_TYPE.NONE && !isMenuVisible;
  useEffect(() => {
    if (!isLeaving) return;
    const leave = () => setMenu((now) => ({ ...now, type: OVERLAY_TYPE.NONE }));
    const timer = setTimeout(leave, PANEL_ANIMATION_MS);
    return () => clearTimeout(timer);
  }, [isLeaving]);
  return {
    menu,
    openMenu: (type: OverlayType) => setMenu({ type, isMenuVisible: true, opening: opening + 1 }),
    closeMenu: () => setMenu((now) => ({ ...now, isMenuVisible: false })),
  };
}
