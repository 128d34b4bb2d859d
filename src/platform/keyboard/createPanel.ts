import './keyboard.css';
import { createTextLine } from './createTextLine';
import { createKeyFace } from './keyFaces';
import type { Key } from './keys';

function createButton({ row, column, width, height, face }: Key) {
  const button = document.createElement('button');
  button.type = 'button';
  button.toggleAttribute('data-is-letter', !face);
  button.style.gridArea = `${row + 1} / ${column + 1} / span ${height} / span ${width}`;
  return button;
}

/** Creates the on-screen keyboard: the keys, and at the top the text of the field. */
export function createPanel(field: HTMLInputElement, keys: readonly Key[]) {
  const buttons = keys.map(createButton);
  const textLine = createTextLine(field);
  // Place the text of the field in the top row, in the space before the first key.
  textLine.element.style.gridArea = `1 / 1 / 2 / ${(keys[0]?.column ?? 0) + 1}`;
  const element = document.createElement('dialog');
  element.className = 'set-keyboard';
  element.ariaModal = 'true';
  element.ariaLabel = field.ariaLabel;
  element.style.setProperty('--primary', getComputedStyle(field).caretColor);
  element.append(textLine.element, ...buttons);

  return {
    element,
    keyOf: (element: Element | null) => keys.find((_, index) => buttons[index] === element),
    buttonOf: (key: Key | undefined) => buttons.find((_, index) => keys[index] === key),
    draw(faceOf: (key: Key) => string, isHidden: boolean) {
      buttons.forEach((button, index) => {
        const key = keys[index];
        const face = key && faceOf(key);
        if (!face || button.ariaLabel === face) return;
        button.ariaLabel = face;
        button.dataset.focusKey = `KEY-${face}`;
        button.replaceChildren(createKeyFace(face));
      });
      textLine.draw(isHidden);
    },
  };
}
