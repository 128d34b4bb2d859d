/**
 * Calls the listener when a digit is pressed on a keyboard or remote. Returns a function that removes
 * the listener.
 */
export function onDigit(listener: (digit: string) => void): () => void {
  const handle = ({ key, repeat }: KeyboardEvent) => {
    if (/^\d$/.test(key) && !repeat) listener(key);
  };
  globalThis.addEventListener('keydown', handle);
  return () => globalThis.removeEventListener('keydown', handle);
}
