/** Prefix of the class names of all elements of the settings. */
export const CLASSNAME = 'tk-settings';

/**
 * Maximum number of elements whose class names are checked: the clicked element and those that contain
 * it.
 */
const MAX_DEPTH = 10;

/** Whether an element belongs to the settings, even if a click has just removed it from the page. */
export function isSettingsNode(element: Element): boolean {
  let node: Element | null = element;
  for (let depth = 0; node && depth < MAX_DEPTH; depth++) {
    // Read the attribute, because `className` isn't a string for SVG elements.
    if (node.getAttribute('class')?.includes(CLASSNAME)) return true;
    node = node.parentElement;
  }
  return false;
}
