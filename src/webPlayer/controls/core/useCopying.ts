import { useEffect, useEffectEvent, useState } from 'react';
import { noop } from '../../../foundation/values';
import { copyToClipboard } from '../../engine/core/browser/copyToClipboard';

/** In milliseconds, for which a control says that something was copied. */
const CONFIRMATION = 1000;

/** Copies something, and knows for a moment that it worked. */
export function useCopying(onConfirmed = noop) {
  const [isCopied, setIsCopied] = useState(false);
  const confirm = useEffectEvent(() => {
    setIsCopied(false);
    onConfirmed();
  });
  useEffect(() => {
    if (!isCopied) return;
    const timer = setTimeout(() => confirm(), CONFIRMATION);
    return () => clearTimeout(timer);
  }, [isCopied]);
  return { isCopied, copy: (value: unknown) => setIsCopied(copyToClipboard(value)) };
}
