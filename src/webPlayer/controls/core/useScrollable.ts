import { type DependencyList, type RefObject, useLayoutEffect } from 'react';

interface Elements {
  /** Element whose edges the target element must not cross. */
  parentElement?: HTMLElement | null;
  targetElement: RefObject<HTMLElement | null>;
}

/** Limits the height of a panel, so that it stays inside the player and its content scrolls. */
export function useScrollable(
  { parentElement, targetElement }: Elements,
  dependencies: DependencyList,
) {
  useLayoutEffect(() => {
    const panel = targetElement.current;
    if (!panel || !parentElement) return;
    const limit = () => {
      panel.style.maxHeight = '';
      const parentBox = parentElement.getBoundingClientRect();
      const panelBox = panel.getBoundingClientRect();
      const isBelow = panelBox.bottom > parentBox.bottom;
      const maxHeight = isBelow ? parentBox.bottom - panelBox.top : panelBox.bottom - parentBox.top;
      if (panelBox.height > maxHeight) panel.style.maxHeight = `${maxHeight}px`;
      // Scroll back to the focused row, because measuring the panel has changed its scroll position.
      panel.querySelector(':focus')?.scrollIntoView({ block: 'nearest' });
    };
    limit();
    const observer = new ResizeObserver(limit);
    observer.observe(parentElement);
    return () => observer.disconnect();
  }, [parentElement, targetElement, ...dependencies]);
}
