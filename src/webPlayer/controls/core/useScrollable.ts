import { type DependencyList, type RefObject, useLayoutEffect } from 'react';

interface Elements {
  /** What has to hold the other. */
  parentElement?: HTMLElement | null;
  targetElement: RefObject<HTMLElement | null>;
}

/** A panel that would reach beyond the player becomes as high as there is room, and scrolls. */
export function useScrollable({ parentElement, targetElement }: Elements, given: DependencyList) {
  useLayoutEffect(() => {
    const panel = targetElement.current;
    if (!panel || !parentElement) return;
    const limit = () => {
      panel.style.maxHeight = '';
      const around = parentElement.getBoundingClientRect();
      const own = panel.getBoundingClientRect();
      const isBelow = own.bottom > around.bottom;
      const room = isBelow ? around.bottom - own.top : own.bottom - around.top;
      if (own.height > room) panel.style.maxHeight = `${room}px`;
      // As long as it was as high as its rows, they stood at their beginning.
      panel.querySelector(':focus')?.scrollIntoView({ block: 'nearest' });
    };
    limit();
    const observer = new ResizeObserver(limit);
    observer.observe(parentElement);
    return () => observer.disconnect();
  }, [parentElement, targetElement, ...given]);
}
