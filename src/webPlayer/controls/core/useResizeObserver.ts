import { useCallback, useState } from 'react';

interface Size {
  width: number;
  height: number;
  /** Set if the browser can't observe the size of elements. The width and the height are then 0. */
  error?: Error;
}

/**
 * Returns the size of the element that is passed to `setRef`. `interval` is the minimum time between
 * two updates, in milliseconds.
 */
export function useResizeObserver(interval = 0) {
  const [size, setSize] = useState<Size>({ width: 0, height: 0 });
  const setRef = useCallback(
    (element: Element | null) => {
      if (!element) return;
      if (!('ResizeObserver' in window)) {
        setSize({ width: 0, height: 0, error: new Error('The browser has no ResizeObserver') });
        return;
      }
      let timer: ReturnType<typeof setTimeout> | undefined;
      const read = () => {
        timer = undefined;
        const { width, height } = element.getBoundingClientRect();
        setSize({ width, height });
      };
      const observer = new ResizeObserver(() => {
        if (interval === 0) read();
        else timer ??= setTimeout(read, interval);
      });
      observer.observe(element);
      return () => {
        clearTimeout(timer);
        observer.disconnect();
      };
    },
    [interval],
  );
  return { setRef, ...size };
}
