import { useEffect } from 'react';
import { currentFocusKeyRef } from '../../focus/focusMemory';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { getStore } from '../../lib/store/core/holder';
import { MenuActions } from '../../lib/store/menu/actions';
import { useIsRTL } from '../../localisation/context';
import { onRemoteEvent } from '../../platform/remote';

/** In the place of a menu that could not be had: notices that the viewer looks for it. */
export function MissingMenu() {
  const towardsMenu = useIsRTL() ? 'right' : 'left';
  const isScreenFocused = useIsScreenFocused();
  useEffect(() => {
    if (!isScreenFocused) return;
    return onRemoteEvent(({ eventType, eventKeyAction }) => {
      if (eventType !== towardsMenu || eventKeyAction === 1) return;
      const before = currentFocusKeyRef.current;
      // The focus moves once all have heard of the key. Where it stays, the menu would be next.
      queueMicrotask(() => {
        if (currentFocusKeyRef.current === before) getStore()?.dispatch(MenuActions.missed());
      });
    });
  }, [towardsMenu, isScreenFocused]);
  return null;
}
