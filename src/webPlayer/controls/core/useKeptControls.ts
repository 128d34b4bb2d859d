/*
 * Holds the overlay by reference counting: with two components in need, the first one's cleanup
 * lowers the count to 1 and the overlay stays held until the second one's.
 */
import { useEffect } from 'react';
import type { OverlayStates } from '../context/overlayStates';
import { usePlayerContext } from '../context/PlayerContext';

/**
 * Weak keys let a count be collected together with its overlay states.
 */
const needs = new WeakMap<OverlayStates, number>();

function count(overlayStates: OverlayStates, change: 1 | -1) {
  const needed = (needs.get(overlayStates) ?? 0) + change;
  needs.set(overlayStates, needed);
  return needed;
}

/** The controls do not hide as long as somebody needs them. */
export function useKeptControls(isNeeded: boolean) {
  const { overlayStates } = usePlayerContext();
  useEffect(() => {
    if (!isNeeded) return;
    if (count(overlayStates, 1) === 1) overlayStates.keepOverlayActivated(true);
    return () => {
      if (count(overlayStates, -1) === 0) overlayStates.keepOverlayActivated(false, true);
    };
  }, [isNeeded, overlayStates]);
}
