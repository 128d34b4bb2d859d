/** The digits of a keyboard, and of a remote that has them. */
export function onDigit(listener: (digit: string) => void): () => void {
  const handle = ({ key, repeat }: KeyboardEvent) => {
    if (/^\d$/.test(key) && !repeat) listener(key);
  };
  globalThis.addEventListener('keydown', handle);
  return () => globalThis.removeEventListener('keydown', handle);
}
