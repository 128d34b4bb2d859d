import { useEffect, useEffectEvent } from 'react';
import { handleBackButton, type Screen } from '../../../../../foundation/backKey';
import { absorbBackKey } from '../../../../../platform/remote';

/** The back key takes one step, also for who presses it twice. */
export function useBackStep(navigation: Screen, step: () => void) {
  const goBack = useEffectEvent(() => {
    absorbBackKey();
    step();
    return true;
  });
  useEffect(() => handleBackButton(navigation, () => goBack()), [navigation]);
}
