/**
 * Returns the horizontal position of the caret on the screen. After an Arabic letter, the caret is to
 * the left of the letter. After other letters, it is to the right.
 */
function measureCaret(text: Text, place: number) {
  const range = document.createRange();
  range.setStart(text, place);
  const letter = text.data.charAt(place - 1);
  if (!/[\p{L}\p{N}]/u.test(letter)) return range.getBoundingClientRect().left;
  range.setStart(text, place - 1);
  const { left, right } = range.getBoundingClientRect();
  return /\p{Script=Arabic}/u.test(letter) ? left : right;
}

/**
 * Creates the line that shows the text of a field above the keys, because the keyboard may cover the
 * field itself.
 */
export function createTextLine(field: HTMLInputElement) {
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
      // Add a zero-width space, so that there is a position for the caret even if the text is empty.
      const textNode = new Text(`${isHidden ? '•'.repeat(value.length) : value}\u200b`);
      text.replaceChildren(textNode);
      const left = measureCaret(textNode, selectionEnd ?? value.length);
      const viewBox = view.getBoundingClientRect();
      caret.style.left = `${left - viewBox.left + view.scrollLeft}px`;
      view.scrollLeft +=
        Math.min(left - viewBox.left, 0) + Math.max(left + caret.offsetWidth - viewBox.right, 0);
    },
  };
}
