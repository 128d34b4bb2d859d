const memory = new Map<string, string>();

/**
 * Stores texts in `localStorage`. If the device doesn't allow that, the texts are kept in memory until
 * the page is closed.
 */
export const webStorage = {
  get(key: string): string | undefined {
    try {
      return localStorage.getItem(key) ?? memory.get(key);
    } catch {
      return memory.get(key);
    }
  },
  /** Stores a text. Returns false if the text will be lost when the page is closed. */
  set(key: string, value: string): boolean {
    memory.set(key, value);
    try {
      localStorage.setItem(key, value);
      return true;
    } catch {
      return false;
    }
  },
  remove(key: string) {
    memory.delete(key);
    try {
      localStorage.removeItem(key);
    } catch {}
  },
};
