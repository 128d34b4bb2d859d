import { useEffect, useEffectEvent } from 'react';
import { onBackKey } from '../platform/remote';
import { useIsScreenFocused } from './useIsScreenFocused';

/** While its screen is in front, the back key is the callback's, which answers whether it took it. */
export function BackPressComponent({ callback }: { callback: () => boolean }) {
  const isFocused = useIsScreenFocused();
  // A new callback keeps its turn: it must not come before an overlay that was opened since.
  const press = useEffectEvent(callback);
  useEffect(() => (isFocused ? onBackKey(() => press()) : undefined), [isFocused]);
  return null;
}
