/** Sets inline styles. An empty string removes a property. */
export const updateStyle = (element: HTMLElement, styles: Partial<CSSStyleDeclaration>) =>
  Object.assign(element.style, styles);
