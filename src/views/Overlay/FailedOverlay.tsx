import { useEffect, useEffectEvent } from 'react';
import { showAlert } from '../../alerts/showAlert';
import { useStore } from '../../lib/store/useStore';
import { ALERTS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { type OverlayPayload, useClose } from './useClose';

/** In the place of an overlay that cannot be shown: closes it and says so. */
export function FailedOverlay() {
  const payload = useStore(({ overlay }) => overlay.payload) as OverlayPayload | undefined;
  const close = useClose(payload ?? {});
  const giveUp = useEffectEvent(() => {
    close();
    showAlert({
      title: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
      buttons: [{ text: ALERTS.OK }],
    });
  });
  useEffect(giveUp, []);
  return null;
}
