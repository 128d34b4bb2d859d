import { useEffect, useEffectEvent } from 'react';

/** Tells of each click that does not belong to what is open. */
export function useClicksBeside(
  isOpen: boolean,
  isPartOfIt: (clicked: Element) => boolean | undefined,
  onClick: () => void,
) {
  const follow = useEffectEvent(({ target }: MouseEvent) => {
    if (!(target instanceof Element && isPartOfIt(target))) onClick();
  });
  useEffect(() => {
    if (!isOpen) return;
    const openTime = performance.now();
    const listener = (event: MouseEvent) => {
      // The click that opened it may still be on its way.
      if (event.timeStamp > openTime) follow(event);
    };
    document.addEventListener('click', listener);
    return () => document.removeEventListener('click', listener);
  }, [isOpen]);
}
