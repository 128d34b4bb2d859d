import { useEffect, useState } from 'react';
import { isPlatformWebos } from '../platform/detection';
import { onKeyboardShown } from '../platform/webos';
import { setFocus } from './registry';
import { useTimeout } from './useTimeout';

/** The pointer trembles at the edge of a control. */
const CALM = 600;

let isKeyboardShown = false;
if (isPlatformWebos) {
  onKeyboardShown((isShown) => {
    isKeyboardShown = isShown;
  });
}

/** Acts at once, and once more at the end when it was called again meanwhile. */
function onBothEdges(action: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isAskedAgain = false;
  return () => {
    if (timer) isAskedAgain = true;
    else action();
    clearTimeout(timer);
    timer = setTimeout(() => {
      timer = undefined;
      if (isAskedAgain) action();
      isAskedAgain = false;
    }, CALM);
  };
}

function usePointer(focusKey: string) {
  const { setTimer, cancelTimer } = useTimeout();
  const [handlers] = useState(() => ({
    onMouseEnter: onBothEdges(() => {
      const focus = () => setFocus(focusKey);
      // The pointer passes over controls on its way to a key.
      if (isKeyboardShown) setTimer(CALM, focus);
      else focus();
    }),
    onMouseLeave: onBothEdges(cancelTimer),
  }));
  useEffect(() => cancelTimer, [cancelTimer]);
  return handlers;
}

/** On sets with a pointer the control under it has the focus. */
export const usePointerFocus: (focusKey: string) => Partial<ReturnType<typeof usePointer>> =
  isPlatformWebos ? usePointer : () => ({});
