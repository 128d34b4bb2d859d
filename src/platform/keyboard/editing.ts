/**
 * Replaces a part of the field's text, and sends the same event as if the viewer had typed in the
 * field.
 */
function replaceText(field: HTMLInputElement, text: string, start: number, end: number) {
  field.setRangeText(text, start, end, 'end');
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

const caretOf = ({ selectionEnd, value }: HTMLInputElement) => selectionEnd ?? value.length;

/** Returns the character before the caret, which may consist of two UTF-16 code units. */
const characterBefore = (field: HTMLInputElement) =>
  [...field.value.slice(0, caretOf(field))].at(-1) ?? '';
const characterAfter = (field: HTMLInputElement) => [...field.value.slice(caretOf(field))][0] ?? '';

export const insertText = (field: HTMLInputElement, text: string) =>
  replaceText(field, text, caretOf(field), caretOf(field));

/** Replaces the character before the caret by the result of `formOf`. */
export function changeCharacter(field: HTMLInputElement, formOf: (character: string) => string) {
  const character = characterBefore(field);
  replaceText(field, formOf(character), caretOf(field) - character.length, caretOf(field));
}

export const eraseCharacter = (field: HTMLInputElement) => changeCharacter(field, () => '');

export const clearText = (field: HTMLInputElement) => replaceText(field, '', 0, field.value.length);

/** Moves the caret by one character to the left or right on the screen, also in right-to-left text. */
export function moveCaret(field: HTMLInputElement, side: 'left' | 'right') {
  const isForward = (side === 'right') === (getComputedStyle(field).direction === 'ltr');
  const place =
    caretOf(field) + (isForward ? characterAfter(field).length : -characterBefore(field).length);
  field.setSelectionRange(place, place);
}
