import { useEffect, useEffectEvent, useState } from 'react';
import { noop } from '../../../foundation/values';
import { copyToClipboard } from '../../engine/core/browser/copyToClipboard';

/** Time for which a control confirms that something was copied, in milliseconds. */
const CONFIRMATION_MS = 1000;

/**
 * Returns `copy`, which copies a value to the clipboard. `isCopied` is true for a moment afterwards, so
 * that a control can confirm this.
 */
export function useCopyToClipboard(onConfirmed = noop) {
  const [isCopied, setIsCopied] = useState(false);
  const confirm = useEffectEvent(() => {
    setIsCopied(false);
    onConfirmed();
  });
  useEffect(() => {
    if (!isCopied) return;
    const timer = setTimeout(() => confirm(), CONFIRMATION_MS);
    return () => clearTimeout(timer);
  }, [isCopied]);
  return { isCopied, copy: (value: unknown) => setIsCopied(copyToClipboard(value)) };
}
