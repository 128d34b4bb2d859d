import { useEffect, useEffectEvent } from 'react';
import { absorbBackKey, onBackKey } from '../../../../../platform/remote';

/** Calls `step` when the back key is pressed, and ignores a second press that follows quickly. */
export function useBackStep(step: () => void) {
  const goBack = useEffectEvent(() => {
    absorbBackKey();
    step();
    return true;
  });
  useEffect(() => onBackKey(() => goBack()), []);
}
