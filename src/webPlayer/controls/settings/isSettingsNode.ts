/** Begins the class names of all that belongs to the settings. */
export const CLASSNAME = 'tk-settings';

/** So far up the page belongs to others. */
const DEPTH = 10;

/** Also for what a click has just taken from the page. */
export function isSettingsNode(element: Element): boolean {
  let node: Element | null = element;
  for (let depth = 0; node && depth < DEPTH; depth++) {
    // Drawings have no text as their `className`.
    if (node.getAttribute('class')?.includes(CLASSNAME)) return true;
    node = node.parentElement;
  }
  return false;
}
