import screenfull from 'screenfull';

export const fullscreen = {
  get isEnabled() {
    return screenfull.isEnabled;
  },
  get element() {
    return screenfull.element;
  },
  request: (element: Element) => screenfull.request(element),
  exit: () => screenfull.exit(),
  /**
   * Calls the listener when fullscreen mode starts or ends. Returns a function that removes the
   * listener.
   */
  onChange(listener: () => void) {
    if (!screenfull.isEnabled) return () => {};
    screenfull.on('change', listener);
    return () => screenfull.off('change', listener);
  },
};
