const memory = new Map<string, string>();

/** The page's storage; where a set allows none, texts are kept for as long as the page lives. */
export const webStorage = {
  get(key: string): string | undefined {
    try {
      return localStorage.getItem(key) ?? memory.get(key);
    } catch {
      return memory.get(key);
    }
  },
  /** False where the text will be gone with the page. */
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
