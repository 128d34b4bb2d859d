/** Where a text has to end so that dots have room behind it; nothing for one that is seen whole. */
function endOf(element: Element, text: Text): number | undefined {
  const range = document.createRange();
  range.setStart(text, 0);
  const { bottom } = element.getBoundingClientRect();
  /** How long the last line is when the text ends there, unless that line is below what is seen. */
  const lineUntil = (end: number) => {
    range.setEnd(text, end);
    const line = [...range.getClientRects()].at(-1);
    return line && line.top + line.bottom < 2 * bottom ? line.width : Number.POSITIVE_INFINITY;
  };
  let end = text.length;
  if (lineUntil(end) < Number.POSITIVE_INFINITY) return undefined;
  const { fontSize, paddingLeft, paddingRight } = getComputedStyle(element);
  const taken = [fontSize, paddingLeft, paddingRight].map((length) => Number.parseFloat(length));
  const room = taken.reduce((room, length) => room - length, element.clientWidth);
  // Letters in the place of the browser's own dots have no width.
  const hasRoom = () => lineUntil(end) <= room && lineUntil(end) > lineUntil(end - 1);
  while (end > 0 && !hasRoom()) end = text.data.lastIndexOf(' ', end - 1);
  return end > 0 ? end : undefined;
}

let sizes: ResizeObserver | undefined;

/**
 * Ends a text of several lines by itself where it is too long, until the returned function is called. The
 * browser puts dots behind a line that it has aligned already, so that they hang out of the column.
 */
export function drawOwnDots(element: Element) {
  // Told after the layout and before the painting.
  sizes ??= new ResizeObserver(async (entries) => {
    await document.fonts.ready;
    // All are read before the first one changes: otherwise each would be laid out by itself.
    const ends = entries.flatMap(({ target }) => {
      const text = target.firstChild;
      const end = text instanceof Text && !text.nextSibling ? endOf(target, text) : undefined;
      return end === undefined ? [] : { text: text as Text, end };
    });
    for (const { text, end } of ends) text.data = `${text.data.slice(0, end)}…`;
  });
  sizes.observe(element);
  return () => sizes?.unobserve(element);
}
