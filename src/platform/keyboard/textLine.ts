/**
 * Where the caret stands, on the screen: after the letter before it, which in a mixed text may run
 * the other way than the text.
 */
function caretIn(text: Text, place: number) {
  const range = document.createRange();
  range.setStart(text, place);
  const letter = text.data.charAt(place - 1);
  if (!/[\p{L}\p{N}]/u.test(letter)) return range.getBoundingClientRect().left;
  range.setStart(text, place - 1);
  const { left, right } = range.getBoundingClientRect();
  return /\p{Script=Arabic}/u.test(letter) ? left : right;
}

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
      const left = caretIn(drawn, selectionEnd ?? value.length);
      const seen = view.getBoundingClientRect();
      caret.style.left = `${left - seen.left + view.scrollLeft}px`;
      view.scrollLeft +=
        Math.min(left - seen.left, 0) + Math.max(left + caret.offsetWidth - seen.right, 0);
    },
  };
}
