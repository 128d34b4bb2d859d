const eye =
  'M2 12c2.5-4.5 6-6.5 10-6.5s7.5 2 10 6.5c-2.5 4.5-6 6.5-10 6.5s-7.5-2-10-6.5zM12 9a3 3 0 100 6 3 3 0 000-6z';
const arrowUp = 'M12 3l8 8.5h-4V18H8v-6.5H4z';

/** SVG paths of the icons on some keys of the on-screen keyboard, in a view box of 24 × 24 units. */
const iconPaths: Record<string, string> = {
  '◀': 'M14.5 6l-6 6 6 6',
  '▶': 'M9.5 6l6 6-6 6',
  '⊗': 'M12 3.5a8.5 8.5 0 100 17 8.5 8.5 0 000-17zM9 9l6 6M15 9l-6 6',
  '👁': eye,
  '⊘': `${eye}M4 4l16 16`,
  '⌫': 'M8 5h13v14H8l-6-7zM11.5 9.5l5 5M16.5 9.5l-5 5',
  '⇧': arrowUp,
  '⬆': arrowUp,
  '⇪': `${arrowUp}M8 22h8`,
  '✓': 'M4.5 12.5l5 5 10-11',
  ' ': 'M3 10v5h18v-5',
};

/**
 * Returns what a key of the on-screen keyboard displays: an icon if there is one for `face`, otherwise
 * `face` as text.
 */
export function createKeyFace(face: string): Node {
  const path = iconPaths[face];
  if (!path) return new Text(face);
  const template = document.createElement('template');
  template.innerHTML = `<svg viewBox="0 0 24 24" aria-hidden="true"><path d="${path}" /></svg>`;
  return template.content;
}
