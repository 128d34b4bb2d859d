/** Shows the text of a field with its caret, in a line of its own: the field may be covered. */
export function textLineOf(field: HTMLInputElement) {
  const element = document.createElement('div');
  element.className = 'line';
  element.dir = document.documentElement.dir;
  const purpose = document.createElement('label');
  purpose.textContent = field.placeholder || field.ariaLabel;
  const window = document.createElement('div');
  const text = document.createElement('span');
  text.dir = 'auto';
  const caret = document.createElement('i');
  window.append(text, caret);
  element.append(purpose, window);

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
      const seen = window.getBoundingClientRect();
      caret.style.left = `${left - seen.left + window.scrollLeft}px`;
      window.scrollLeft +=
        Math.min(left - seen.left, 0) + Math.max(left + caret.offsetWidth - seen.right, 0);
    },
  };
}
