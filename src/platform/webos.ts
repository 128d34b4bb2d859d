/** The event by which LG televisions report whether their pointer or on-screen keyboard is visible. */
interface VisibilityEvent extends Event {
  detail?: { visibility?: boolean };
}

function addVisibilityListener(type: string, listener: (isShown: boolean) => void) {
  const handleEvent = ({ detail }: VisibilityEvent) => listener(Boolean(detail?.visibility));
  document.addEventListener(type, handleEvent);
  return () => document.removeEventListener(type, handleEvent);
}

export const onPointerShown = (listener: (isShown: boolean) => void) =>
  addVisibilityListener('cursorStateChange', listener);
export const onKeyboardShown = (listener: (isShown: boolean) => void) =>
  addVisibilityListener('keyboardStateChange', listener);
