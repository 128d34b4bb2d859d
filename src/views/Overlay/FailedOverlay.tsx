import { useEffect, useEffectEvent } from 'react';
import { showAlert } from '../../alerts/showAlert';
import { setFocus } from '../../focus/registry';
import { ALERTS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { useOverlay } from './OverlayContext';

/** In the place of an overlay that cannot be shown: closes it and says so. */
export function FailedOverlay() {
  const { closeOverlay } = useOverlay();
  const giveUp = useEffectEvent(() => {
    setFocus(closeOverlay());
    showAlert({
      title: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
      buttons: [{ text: ALERTS.OK }],
    });
  });
  useEffect(giveUp, []);
  return null;
}
