/** Shows the text of a field with its caret, in a line of its own: the field may be covered. */
export function textLineOf(field: HTMLInputElement) {
  const element = document.createElement('div');
  element.className = 'line';
  element.dir = document.documentElement.dir;
  const purpose = document.createElement('label');
  purpose.textContent = field.placeholder || field.ariaLabel;
  const view = document.createElement('div');
  const text = document.createElement('span');
  text.dir = 'auto';
  const caret = document.createElement('i');
  view.append(text, caret);
  element.append(purpose, view);

  return {
    element,
    draw(isHidden: boolean) {
      const { value, selectionEnd } = field;
      // An empty text would have no place for the caret.
      const drawn = new Text(`${isHidden ? '•'.repeat(value.length) : value}\u200b`);
      text.replaceChildren(drawn);
      const range = document.createRange();
      range.setStart(drawn, selectionEnd ?? value.length);
      const { left } = range.getBoundingClientRect();
      const seen = view.getBoundingClientRect();
      caret.style.left = `${left - seen.left + view.scrollLeft}px`;
      view.scrollLeft +=
        Math.min(left - seen.left, 0) + Math.max(left + caret.offsetWidth - seen.right, 0);
    },
  };
}
