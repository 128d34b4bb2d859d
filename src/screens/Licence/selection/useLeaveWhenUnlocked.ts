import { useEffect, useEffectEvent } from 'react';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { useStore } from '../../../lib/store/useStore';
import { getActiveRoute, goBack, isOpen, popTo } from '../../../navigation/navigator';
import { STACK_NAMES } from '../../../navigation/routes';

/**
 * Returns the parameters with which the player opens the title that was locked. Returns undefined if
 * the previous screen is already the right one: an open player or the page of a season.
 */
function getPlayerParams(): object | undefined {
  const { name, params } = getActiveRoute() ?? {};
  const isWanted = name === STACK_NAMES.LicenceSelection && params && 'id' in params;
  if (!isWanted || isOpen(STACK_NAMES.VideoPlayer)) return undefined;
  return { ...params, showVideoOverlay: true };
}

/**
 * Closes the screen with the plans when the title is unlocked by something other than a purchase on
 * this screen, such as an earlier payment that was confirmed late. Returns whether the screen is
 * closing.
 */
export function useLeaveWhenUnlocked(isUnlocked: boolean): boolean {
  const isFocused = useIsScreenFocused();
  const isBuying = useStore(({ purchase }) => purchase.isPurchasing);
  const isLeaving = isUnlocked && !isBuying;
  const leave = useEffectEvent(() => {
    const title = getPlayerParams();
    if (title) popTo(STACK_NAMES.VideoPlayer, title);
    else goBack();
  });
  useEffect(() => {
    if (isLeaving && isFocused) leave();
  }, [isLeaving, isFocused]);
  return isLeaving;
}
