import { useEffect, useEffectEvent } from 'react';
import { absorbBackKey, onBackKey } from '../../../../../platform/remote';

/** The back key takes one step, also for who presses it twice. */
export function useBackStep(step: () => void) {
  const goBack = useEffectEvent(() => {
    absorbBackKey();
    step();
    return true;
  });
  useEffect(() => onBackKey(() => goBack()), []);
}
