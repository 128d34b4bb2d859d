/** Runs something in the first frame after so many milliseconds. */
export function deferredFrame(callback: () => void, delay = 0) {
  setTimeout(() => requestAnimationFrame(callback), delay);
}

/** An empty text takes a property away. */
export const updateStyle = (element: HTMLElement, styles: Partial<CSSStyleDeclaration>) =>
  Object.assign(element.style, styles);
