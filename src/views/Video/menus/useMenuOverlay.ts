import { useEffect, useState } from 'react';
import type { ValueOf } from '../../../foundation/sameNames';
import { PANEL_TIME } from '../../../platform/PanelView';
import { OVERLAY_TYPE } from '../overlayTypes';

export type OverlayType = ValueOf<typeof OVERLAY_TYPE>;
export type MenuOverlay = ReturnType<typeof useMenuOverlay>;

const closed: { menuOverlayType: OverlayType; isMenuVisible: boolean } = {
  menuOverlayType: OVERLAY_TYPE.NONE,
  isMenuVisible: false,
};

/** Which panel is open beside the video. One that was closed is still drawn until it has gone. */
export function useMenuOverlay() {
  const [menu, setMenu] = useState(closed);
  const isLeaving = menu !== closed && !menu.isMenuVisible;
  useEffect(() => {
    if (!isLeaving) return;
    const timer = setTimeout(() => setMenu(closed), PANEL_TIME);
    return () => clearTimeout(timer);
  }, [isLeaving]);
  return {
    ...menu,
    openMenu: (menuOverlayType: OverlayType) => setMenu({ menuOverlayType, isMenuVisible: true }),
    closeMenu: () => setMenu((now) => (now === closed ? now : { ...now, isMenuVisible: false })),
  };
}
