import screenfull from 'screenfull';

/** The page's way to fill the screen with one of its elements. */
export const fullscreen = {
  get isEnabled() {
    return screenfull.isEnabled;
  },
  get element() {
    return screenfull.element;
  },
  request: (element: Element) => screenfull.request(element),
  exit: () => screenfull.exit(),
  /** Gives the function that ends it. */
  onChange(listener: () => void) {
    if (!screenfull.isEnabled) return () => {};
    screenfull.on('change', listener);
    return () => screenfull.off('change', listener);
  },
};
