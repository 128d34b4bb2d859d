/** Creates a set of listeners. If one of them throws an error, the others are still called. */
export function createListeners<Event>() {
  const listeners = new Set<(event: Event) => void>();
  return {
    isEmpty: () => listeners.size === 0,
    /** Adds a listener, and returns a function that removes it. */
    add(listener: (event: Event) => void) {
      const own = (event: Event) => listener(event);
      listeners.add(own);
      return () => {
        listeners.delete(own);
      };
    },
    notify(event: Event) {
      for (const listener of [...listeners]) {
        try {
          listener(event);
        } catch (error) {
          console.error(error);
        }
      }
    },
  };
}
