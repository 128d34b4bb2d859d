import { useEffect, useEffectEvent } from 'react';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { useStore } from '../../lib/store/useStore';
import { getActiveRoute, goBack, isOpen, leaveFor } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import type { Wanted } from './useWantedTitle';

/**
 * Leads on to the title once the viewer has its plan by another way than a press here, such as a payment
 * that comes late. Gives whether that is so.
 */
export function useWayOn({ id }: Wanted, isOpened: boolean): boolean {
  const isInFront = useIsScreenFocused();
  const isBuying = useStore(({ purchase }) => purchase.isPurchasing);
  const isLeaving = isOpened && !isBuying;
  const leave = useEffectEvent(() => {
    const isPageBelow = id === undefined || isOpen(STACK_NAMES.VideoPlayer);
    if (isPageBelow) goBack();
    else leaveFor(STACK_NAMES.VideoPlayer, { ...getActiveRoute()?.params, showVideoOverlay: true });
  });
  useEffect(() => {
    if (isLeaving && isInFront) leave();
  }, [isLeaving, isInFront]);
  return isLeaving;
}
