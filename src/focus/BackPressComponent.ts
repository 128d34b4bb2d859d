import { useEffect } from 'react';
import { onBackKey } from '../platform/remote';
import { useIsScreenFocused } from './useIsScreenFocused';

/** While its screen is in front, the back key is the callback's, which answers whether it took it. */
export function BackPressComponent({ callback }: { callback: () => boolean }) {
  const isFocused = useIsScreenFocused();
  useEffect(() => (isFocused ? onBackKey(callback) : undefined), [isFocused, callback]);
  return null;
}
