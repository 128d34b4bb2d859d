/**
 * Space between a field and the keyboard below it, as a fraction of the screen's width. The frame
 * around the focused field needs this space.
 */
const FRAME_WIDTH = 1 / 120;

/**
 * Moves the page up if the keyboard would cover the field. Returns a function that moves the page back.
 */
export function liftPage(field: HTMLElement, keyboard: HTMLElement): () => void {
  const page = field.closest<HTMLElement>('body > *');
  if (!page) return () => {};
  // Measure the field relative to the page, because the page itself may still be moving.
  const place = field.getBoundingClientRect().bottom - page.getBoundingClientRect().top;
  const covered = place + FRAME_WIDTH * innerWidth - keyboard.offsetTop;
  if (covered > 0) page.style.transform = `translateY(${-covered}px)`;
  return () => {
    page.style.transform = '';
  };
}
