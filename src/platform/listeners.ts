/** Calls every listener with each event; a listener that fails does not keep it from the others. */
export function listenersOf<Event>() {
  const listeners = new Set<(event: Event) => void>();
  return {
    isEmpty: () => listeners.size === 0,
    /** Gives the function that takes the listener away again. */
    add(listener: (event: Event) => void) {
      const own = (event: Event) => listener(event);
      listeners.add(own);
      return () => {
        listeners.delete(own);
      };
    },
    tell(event: Event) {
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
