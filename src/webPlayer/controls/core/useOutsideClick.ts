import { useEffect, useEffectEvent } from 'react';

/** Calls `onClick` for each click outside an open menu or dialog. */
export function useOutsideClick(
  isOpen: boolean,
  isInside: (clicked: Element) => boolean | undefined,
  onClick: () => void,
) {
  const handleClick = useEffectEvent(({ target }: MouseEvent) => {
    if (!(target instanceof Element && isInside(target))) onClick();
  });
  useEffect(() => {
    if (!isOpen) return;
    const openTime = performance.now();
    const listener = (event: MouseEvent) => {
      // Ignore the click that opened the menu: the browser may still be dispatching its event.
      if (event.timeStamp > openTime) handleClick(event);
    };
    document.addEventListener('click', listener);
    return () => document.removeEventListener('click', listener);
  }, [isOpen]);
}
