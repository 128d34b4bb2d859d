import { useStore } from '../../lib/store/useStore';
import { type OverlayPayload, useClose } from './useClose';
import { useLoadFailure } from './useLoadFailure';

/** Replaces an overlay that can't be displayed: closes it and shows an error message. */
export function FailedOverlay() {
  const payload = useStore(({ overlay }) => overlay.payload) as OverlayPayload | undefined;
  useLoadFailure(useClose(payload ?? {}));
  return null;
}
