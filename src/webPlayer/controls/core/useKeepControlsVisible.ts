/*
 * Counts how many components need the controls of one player, and calls `keepOverlayActivated`
 * only when that count leaves 0 or returns to it.
 */
import { useEffect } from 'react';
import type { OverlayStates } from '../context/overlayStates';
import { usePlayerContext } from '../context/PlayerContext';

const needCounts = new WeakMap<OverlayStates, number>();

function count(overlayStates: OverlayStates, change: 1 | -1) {
  const needCount = (needCounts.get(overlayStates) ?? 0) + change;
  needCounts.set(overlayStates, needCount);
  return needCount;
}

/** Keeps the controls visible while `isNeeded` is true in at least one component. */
export function useKeepControlsVisible(isNeeded: boolean) {
  const { overlayStates } = usePlayerContext();
  useEffect(() => {
    if (!isNeeded) return;
    if (count(overlayStates, 1) === 1) overlayStates.keepOverlayActivated(true);
    // Runs when `isNeeded` turns false, on unmount and before a change of `overlayStates`, so each
    // increment is paired with one decrement.
    return () => {
      if (count(overlayStates, -1) === 0) overlayStates.keepOverlayActivated(false, true);
    };
  }, [isNeeded, overlayStates]);
}
