import { useEffect } from 'react';
import { currentFocusKeyRef } from '../../focus/focusMemory';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { getStore } from '../../lib/store/core/holder';
import { MenuActions } from '../../lib/store/menu/actions';
import { useIsRTL } from '../../localisation/context';
import { onRemoteEvent } from '../../platform/remote';

/** Retries the request for a missing menu when the viewer tries to open the menu. */
export function MissingMenu() {
  const menuKey = useIsRTL() ? 'right' : 'left';
  const isScreenFocused = useIsScreenFocused();
  useEffect(() => {
    if (!isScreenFocused) return;
    return onRemoteEvent(({ eventType, eventKeyAction }) => {
      if (eventType !== menuKey || eventKeyAction === 1) return;
      const previousFocusKey = currentFocusKeyRef.current;
      // If the press hasn't moved the focus, the viewer has tried to open the missing menu. Request the
      // menu at once instead of waiting for the next retry.
      queueMicrotask(() => {
        if (currentFocusKeyRef.current === previousFocusKey)
          getStore()?.dispatch(MenuActions.missed());
      });
    });
  }, [menuKey, isScreenFocused]);
  return null;
}
