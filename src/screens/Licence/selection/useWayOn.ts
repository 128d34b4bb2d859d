import { useEffect, useEffectEvent } from 'react';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { useStore } from '../../../lib/store/useStore';
import { getActiveRoute, goBack, isOpen, popTo } from '../../../navigation/navigator';
import { STACK_NAMES } from '../../../navigation/routes';

/**
 * With what the player shows the page of the title that the plans in front open. Nothing where that page
 * lies below them; a link leads to the plans at once.
 */
function unseenTitle(): object | undefined {
  const { name, params } = getActiveRoute() ?? {};
  const isWanted = name === STACK_NAMES.LicenceSelection && params && 'id' in params;
  if (!isWanted || isOpen(STACK_NAMES.VideoPlayer)) return undefined;
  return { ...params, showVideoOverlay: true };
}

/**
 * Leads on to the title once the viewer has its plan by another way than a press here, such as a payment
 * that comes late. Gives whether that is so.
 */
export function useWayOn(isOpened: boolean): boolean {
  const isInFront = useIsScreenFocused();
  const isBuying = useStore(({ purchase }) => purchase.isPurchasing);
  const isLeaving = isOpened && !isBuying;
  const leave = useEffectEvent(() => {
    const title = unseenTitle();
    if (title) popTo(STACK_NAMES.VideoPlayer, title);
    else goBack();
  });
  useEffect(() => {
    if (isLeaving && isInFront) leave();
  }, [isLeaving, isInFront]);
  return isLeaving;
}
