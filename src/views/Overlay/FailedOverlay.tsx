import { useStore } from '../../lib/store/useStore';
import { type OverlayPayload, useClose } from './useClose';
import { useGiveUp } from './useGiveUp';

/** In the place of an overlay that cannot be shown. */
export function FailedOverlay() {
  const payload = useStore(({ overlay }) => overlay.payload) as OverlayPayload | undefined;
  useGiveUp(useClose(payload ?? {}));
  return null;
}
