import { useEffect, useEffectEvent } from 'react';
import { showNotice } from '../../alerts/showNotice';
import { useStore } from '../../lib/store/useStore';
import { ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { type OverlayPayload, useClose } from './useClose';

/** In the place of an overlay that cannot be shown: closes it and says so. */
export function FailedOverlay() {
  const payload = useStore(({ overlay }) => overlay.payload) as OverlayPayload | undefined;
  const close = useClose(payload ?? {});
  const giveUp = useEffectEvent(() => {
    close();
    showNotice(ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE);
  });
  useEffect(giveUp, []);
  return null;
}
