/** By text, what was cut off it: there may be more room later. */
const wholes = new WeakMap<Text, { whole: string; cut: string }>();

function restore(text: Text) {
  const known = wholes.get(text);
  if (known?.cut === text.data) text.data = known.whole;
}

/** Where a text has to end so that dots have room behind it; nothing for one that is seen whole. */
function endOf(element: Element, text: Text): number | undefined {
  const range = document.createRange();
  range.setStart(text, 0);
  const { bottom } = element.getBoundingClientRect();
  /** How long the last line is when the text ends there, unless that line is below what is seen. */
  const lineUntil = (end: number) => {
    range.setEnd(text, end);
    const pieces = [...range.getClientRects()];
    const last = pieces.at(-1);
    if (!last || last.top + last.bottom >= 2 * bottom) return Number.POSITIVE_INFINITY;
    // A line has a piece for each change of direction.
    const line = pieces.filter((piece) => piece.bottom > last.top && piece.top < last.bottom);
    return line.reduce((length, { width }) => length + width, 0);
  };
  let end = text.length;
  if (lineUntil(end) < Number.POSITIVE_INFINITY) return undefined;
  const { fontSize, paddingLeft, paddingRight } = getComputedStyle(element);
  const taken = [fontSize, paddingLeft, paddingRight].map((length) => Number.parseFloat(length));
  const room = taken.reduce((room, length) => room - length, element.clientWidth);
  // Letters in the place of the browser's own dots have no width.
  const hasRoom = () => lineUntil(end) <= room && lineUntil(end) > lineUntil(end - 1);
  while (end > 0 && !hasRoom()) end = text.data.lastIndexOf(' ', end - 1);
  // No word is as short as a narrow column.
  if (end <= 0) end = text.length;
  while (end > 0 && room > 0 && !hasRoom()) end--;
  return end > 0 && hasRoom() ? end : undefined;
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
    const texts = entries.flatMap(({ target: element }) => {
      const text = element.firstChild;
      return text instanceof Text && !text.nextSibling ? [{ element, text }] : [];
    });
    // All are read before the first one changes: otherwise each would be laid out by itself.
    for (const { text } of texts) restore(text);
    const ends = texts.map(({ element, text }) => endOf(element, text));
    for (const [index, { text }] of texts.entries()) {
      const end = ends[index];
      if (end === undefined) continue;
      const whole = text.data;
      text.data = `${whole.slice(0, end)}…`;
      wholes.set(text, { whole, cut: text.data });
    }
  });
  sizes.observe(element);
  return () => sizes?.unobserve(element);
}
