/** An empty text takes a property away. */
export const updateStyle = (element: HTMLElement, styles: Partial<CSSStyleDeclaration>) =>
  Object.assign(element.style, styles);
