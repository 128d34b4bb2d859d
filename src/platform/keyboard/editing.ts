/** Puts a text in the place of another, as if the viewer had typed it in the field. */
function replace(field: HTMLInputElement, text: string, start: number, end: number) {
  field.setRangeText(text, start, end, 'end');
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

const caretOf = ({ selectionEnd, value }: HTMLInputElement) => selectionEnd ?? value.length;

/** Some letters are two units long. */
const before = (field: HTMLInputElement) =>
  [...field.value.slice(0, caretOf(field))].at(-1)?.length ?? 0;
const after = (field: HTMLInputElement) => [...field.value.slice(caretOf(field))][0]?.length ?? 0;

export const type = (field: HTMLInputElement, text: string) =>
  replace(field, text, caretOf(field), caretOf(field));

export const erase = (field: HTMLInputElement) =>
  replace(field, '', caretOf(field) - before(field), caretOf(field));

export const clear = (field: HTMLInputElement) => replace(field, '', 0, field.value.length);

/** Moves the caret by a letter, as it is seen: some texts run to the left. */
export function moveCaret(field: HTMLInputElement, side: 'left' | 'right') {
  const isForward = (side === 'right') === (getComputedStyle(field).direction === 'ltr');
  const place = caretOf(field) + (isForward ? after(field) : -before(field));
  field.setSelectionRange(place, place);
}
