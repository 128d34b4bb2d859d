import { useEffect, useEffectEvent } from 'react';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { useStore } from '../../lib/store/useStore';
import { goBack, leaveFor } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { unseenTitle } from './unseenTitle';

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
    if (title) leaveFor(STACK_NAMES.VideoPlayer, title);
    else goBack();
  });
  useEffect(() => {
    if (isLeaving && isInFront) leave();
  }, [isLeaving, isInFront]);
  return isLeaving;
}
