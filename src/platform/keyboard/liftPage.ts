/** Around a field that has the focus, as a part of the screen's width. */
const FRAME = 1 / 120;

/** Moves the page up as far as the keyboard would cover the field. Returns the way back. */
export function liftPage(field: HTMLElement, keyboard: HTMLElement): () => void {
  const page = field.closest<HTMLElement>('body > *');
  if (!page) return () => {};
  // It may still be on its way back from the field before.
  const place = field.getBoundingClientRect().bottom - page.getBoundingClientRect().top;
  const covered = place + FRAME * innerWidth - keyboard.offsetTop;
  if (covered > 0) page.style.transform = `translateY(${-covered}px)`;
  return () => {
    page.style.transform = '';
  };
}
