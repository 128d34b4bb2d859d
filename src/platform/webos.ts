/** What LG sets tell the page about their pointer and their keyboard on the screen. */
interface Shown extends Event {
  detail?: { visibility?: boolean };
}

function follow(type: string, listener: (isShown: boolean) => void) {
  const tell = ({ detail }: Shown) => listener(Boolean(detail?.visibility));
  document.addEventListener(type, tell);
  return () => document.removeEventListener(type, tell);
}

export const onPointerShown = (listener: (isShown: boolean) => void) =>
  follow('cursorStateChange', listener);
export const onKeyboardShown = (listener: (isShown: boolean) => void) =>
  follow('keyboardStateChange', listener);
