import { useEffect, useEffectEvent } from 'react';
import { showNotice } from '../../alerts/showNotice';
import { ERROR_TITLE_LABELS } from '../../localisation/labelKeys';

/** For the place of a panel that cannot be shown: closes it and says so. */
export function useGiveUp(close: () => void) {
  const giveUp = useEffectEvent(() => {
    close();
    showNotice(ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE);
  });
  useEffect(giveUp, []);
}
