import { useEffect, useEffectEvent } from 'react';
import type { Screen } from '../../../../../foundation/backKey';
import { absorbBackKey, onBackKey } from '../../../../../platform/remote';
import { useOverlay } from '../../../../Overlay/OverlayContext';

/** The back key takes one step, also for who presses it twice. */
export function useBackStep(navigation: Screen, step: () => void) {
  const { closeOverlay } = useOverlay();
  const goBack = useEffectEvent(() => {
    absorbBackKey();
    step();
    return true;
  });
  useEffect(() => onBackKey(() => goBack()), []);
  // A session that may not go on takes its player away, and what lies over it must not hold it.
  const leave = useEffectEvent(() => void closeOverlay());
  useEffect(() => navigation.addListener('beforeRemove', () => leave()), [navigation]);
}
