/*
 * Builds the dialog of the on-screen keyboard: a line with the typed text and a grid of buttons,
 * one per key. Buttons and keys share their index, which is how they are matched in both
 * directions. The element has to be in the document before it is drawn, because the text line
 * measures positions on the screen.
 */
import './keyboard.css';
import { drawingOf } from './drawings';
import type { Key } from './keys';
import { textLineOf } from './textLine';

function buttonAt({ row, column, width, height, face }: Key) {
  const button = document.createElement('button');
  button.type = 'button';
  button.toggleAttribute('data-is-letter', !face);
  // Grid lines count from 1: the ✓ key in row 4, column 10 gets 5 / 11 / span 2 / span 2.
  button.style.gridArea = `${row + 1} / ${column + 1} / span ${height} / span ${width}`;
  return button;
}

/** Shows the keys, and above them what is typed. */
export function panelFor(field: HTMLInputElement, keys: readonly Key[]) {
  const buttons = keys.map(buttonAt);
  const line = textLineOf(field);
  // Up to the keys beside it, which come first.
  line.element.style.gridArea = `1 / 1 / 2 / ${(keys[0]?.column ?? 0) + 1}`;
  const element = document.createElement('dialog');
  element.className = 'set-keyboard';
  element.ariaModal = 'true';
  element.ariaLabel = field.ariaLabel;
  element.style.setProperty('--primary', getComputedStyle(field).caretColor);
  element.append(line.element, ...buttons);

  return {
    element,
    keyOf: (element: Element | null) => keys.find((_, index) => buttons[index] === element),
    buttonOf: (key: Key | undefined) => buttons.find((_, index) => keys[index] === key),
    draw(faceOf: (key: Key) => string, isHidden: boolean) {
      buttons.forEach((button, index) => {
        const key = keys[index];
        const face = key && faceOf(key);
        // The label doubles as a record of what is drawn, so unchanged buttons are skipped.
        if (!face || button.ariaLabel === face) return;
        button.ariaLabel = face;
        button.dataset.focusKey = `KEY-${face}`;
        button.replaceChildren(drawingOf(face));
      });
      line.draw(isHidden);
    },
  };
}
