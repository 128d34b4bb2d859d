/** The full versions of shortened texts. A text is restored before it is measured again. */
const fullTexts = new WeakMap<Text, { fullText: string; shortened: string }>();

function restore(text: Text) {
  const entry = fullTexts.get(text);
  if (entry?.shortened === text.data) text.data = entry.fullText;
}

/**
 * Returns how many characters of a text fit if an ellipsis follows them. Returns undefined if the whole
 * text fits, or if there is no space for any of it.
 */
function findEnd(element: Element, text: Text): number | undefined {
  const range = document.createRange();
  range.setStart(text, 0);
  const { bottom } = element.getBoundingClientRect();
  /**
   * Returns the width that the last line would have if the text ended at `end`. Returns infinity if
   * that line would be below the visible part.
   */
  const measureLastLine = (end: number) => {
    range.setEnd(text, end);
    const parts = [...range.getClientRects()];
    const last = parts.at(-1);
    if (!last || last.top + last.bottom >= 2 * bottom) return Number.POSITIVE_INFINITY;
    // Add up the parts of the line: the browser measures parts with different text directions
    // separately.
    const line = parts.filter((part) => part.bottom > last.top && part.top < last.bottom);
    return line.reduce((length, { width }) => length + width, 0);
  };
  let end = text.length;
  if (measureLastLine(end) < Number.POSITIVE_INFINITY) return undefined;
  const { fontSize, paddingLeft, paddingRight } = getComputedStyle(element);
  const usedLengths = [fontSize, paddingLeft, paddingRight].map((length) =>
    Number.parseFloat(length),
  );
  const availableWidth = usedLengths.reduce((width, length) => width - length, element.clientWidth);
  // Whether the text fits if it ends at `end`. If its last character adds no width, the text is still
  // too long: the browser's own ellipsis has replaced the character.
  const isFitting = () =>
    measureLastLine(end) <= availableWidth && measureLastLine(end) > measureLastLine(end - 1);
  while (end > 0 && !isFitting()) end = text.data.lastIndexOf(' ', end - 1);
  // Cut within a word if not even the first word fits.
  if (end <= 0) end = text.length;
  while (end > 0 && availableWidth > 0 && !isFitting()) end--;
  return end > 0 && isFitting() ? end : undefined;
}

let resizeObserver: ResizeObserver | undefined;

/**
 * Shortens a text of several lines and adds an ellipsis if the text is too long. Checks this again when
 * the size of the text changes, until the returned function is called. Only needed in right-to-left
 * layouts, where the browser's own ellipsis would extend beyond the column.
 */
export function shortenWithEllipsis(element: Element) {
  // Use a ResizeObserver, because it runs before the frame is painted: the text doesn't visibly change.
  resizeObserver ??= new ResizeObserver(async (entries) => {
    await document.fonts.ready;
    const texts = entries.flatMap(({ target: element }) => {
      const text = element.firstChild;
      return text instanceof Text && !text.nextSibling ? [{ element, text }] : [];
    });
    // Measure all texts before shortening any. Otherwise the browser would calculate the layout again
    // for each text.
    for (const { text } of texts) restore(text);
    const ends = texts.map(({ element, text }) => findEnd(element, text));
    for (const [index, { text }] of texts.entries()) {
      const end = ends[index];
      if (end === undefined) continue;
      const fullText = text.data;
      text.data = `${fullText.slice(0, end)}…`;
      fullTexts.set(text, { fullText, shortened: text.data });
    }
  });
  resizeObserver.observe(element);
  return () => resizeObserver?.unobserve(element);
}
