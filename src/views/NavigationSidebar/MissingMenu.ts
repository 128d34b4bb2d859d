import { useEffect } from 'react';
import { currentFocusKeyRef } from '../../focus/focusMemory';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { getStore } from '../../lib/store/core/holder';
import { MenuActions } from '../../lib/store/menu/actions';
import { useIsRTL } from '../../localisation/context';
import { onRemoteEvent } from '../../platform/remote';

/**
 * Replaces a menu that couldn't be loaded. Notifies the store when the viewer tries to open the menu,
 * so that it is requested again soon.
 */
export function MissingMenu() {
  const menuKey = useIsRTL() ? 'right' : 'left';
  const isScreenFocused = useIsScreenFocused();
  useEffect(() => {
    if (!isScreenFocused) return;
    return onRemoteEvent(({ eventType, eventKeyAction }) => {
      if (eventType !== menuKey || eventKeyAction === 1) return;
      const previousFocusKey = currentFocusKeyRef.current;
      // Check after the press whether the focus has moved. If not, the viewer is trying to reach the
      // missing menu.
      queueMicrotask(() => {
        if (currentFocusKeyRef.current === previousFocusKey)
          getStore()?.dispatch(MenuActions.missed());
      });
    });
  }, [menuKey, isScreenFocused]);
  return null;
}
