import { useEffect, useEffectEvent } from 'react';
import { onBackKey } from '../platform/remote';
import { useIsScreenFocused } from './useIsScreenFocused';

/**
 * Adds a listener for the back key while the screen around the component is the current one. The
 * callback returns whether it has handled the press.
 */
export function BackPressComponent({ callback }: { callback: () => boolean }) {
  const isFocused = useIsScreenFocused();
  // Keep the same listener when the callback changes. A new listener would be called before those of
  // open overlays.
  const press = useEffectEvent(callback);
  useEffect(() => (isFocused ? onBackKey(() => press()) : undefined), [isFocused]);
  return null;
}
