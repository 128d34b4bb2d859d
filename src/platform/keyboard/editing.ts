/** Puts a text in the place of another, as if the viewer had typed it in the field. */
function replace(field: HTMLInputElement, text: string, start: number, end: number) {
  field.setRangeText(text, start, end, 'end');
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

const caretOf = ({ selectionEnd, value }: HTMLInputElement) => selectionEnd ?? value.length;

/** The letters beside the caret. Some are two units long. */
const before = (field: HTMLInputElement) => [...field.value.slice(0, caretOf(field))].at(-1) ?? '';
const after = (field: HTMLInputElement) => [...field.value.slice(caretOf(field))][0] ?? '';

export const type = (field: HTMLInputElement, text: string) =>
  replace(field, text, caretOf(field), caretOf(field));

/** Makes another letter of the one before the caret. */
export function change(field: HTMLInputElement, formOf: (letter: string) => string) {
  const letter = before(field);
  replace(field, formOf(letter), caretOf(field) - letter.length, caretOf(field));
}

export const erase = (field: HTMLInputElement) => change(field, () => '');

export const clear = (field: HTMLInputElement) => replace(field, '', 0, field.value.length);

/** Moves the caret by a letter, as it is seen: some texts run to the left. */
export function moveCaret(field: HTMLInputElement, side: 'left' | 'right') {
  const isForward = (side === 'right') === (getComputedStyle(field).direction === 'ltr');
  const place = caretOf(field) + (isForward ? after(field).length : -before(field).length);
  field.setSelectionRange(place, place);
}
