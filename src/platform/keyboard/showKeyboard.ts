import './keyboard.css';
import { coverOthers, setFocusRole, takeFocus } from '../focusEngine';
import { absorbBackKey, takeKeys } from '../remote';
import { drawingOf } from './drawings';
import { type Key, keyBeside, keysFor, type Place } from './keys';
import { textLineOf } from './textLine';
import { typingIn } from './typing';

export interface KeyboardOptions {
  /** The one around the field, to which the focus returns. */
  control: HTMLElement;
  /** The viewer says that the text is whole. */
  onDone(): void;
  /** Told of the keys of a real keyboard, which types into the field itself. */
  onKeyDown(event: KeyboardEvent): void;
}

/** They go on while they are held. */
const repeating: (string | undefined)[] = ['⌫', '◀', '▶'];

const buttonAt = ({ row, column, width, height, face }: Key) => {
  const button = document.createElement('button');
  button.type = 'button';
  button.toggleAttribute('data-is-letter', !face);
  button.style.gridArea = `${row + 1} / ${column + 1} / span ${height} / span ${width}`;
  return button;
};

/** Lays the keyboard over the lower part of the screen, until the focus or the field is gone. */
export function showKeyboard(field: HTMLInputElement, options: KeyboardOptions) {
  const keys = keysFor(field);
  const buttons = keys.map(buttonAt);
  const line = textLineOf(field);
  const typing = typingIn(field, keys, () => {
    close();
    options.onDone();
  });
  const panel = document.createElement('dialog');
  panel.className = 'set-keyboard';
  panel.style.setProperty('--primary', getComputedStyle(field).caretColor);
  // Up to the keys beside it, which come first.
  line.element.style.gridArea = `1 / 1 / 2 / ${(keys[0]?.column ?? 0) + 1}`;
  panel.append(line.element, ...buttons);

  function draw() {
    keys.forEach((key, index) => {
      const face = typing.faceOf(key);
      const button = buttons[index];
      if (!button || button.ariaLabel === face) return;
      button.ariaLabel = face;
      button.dataset.focusKey = `KEY-${face}`;
      button.replaceChildren(drawingOf(face));
    });
    line.draw(typing.isHidden());
  }
  function press(key: Key) {
    typing.press(key);
    if (panel.isConnected) draw();
  }

  const keyOf = (element: Element | null) => keys.find((_, index) => buttons[index] === element);
  let place: Place = { row: 2, column: 0 };
  const returnKeys = takeKeys({
    onBack() {
      close();
      absorbBackKey();
    },
    onArrow(direction, isHeld) {
      const key = keyOf(document.activeElement);
      const next = key && keyBeside(keys, key, place, direction, isHeld);
      if (!next) return undefined;
      place = next.place;
      return buttons[keys.indexOf(next.key)];
    },
    onSelect(isHeld) {
      const key = keyOf(document.activeElement);
      // What has the focus afterwards must not hear of the same press.
      if (!key || key.face === '✓') return false;
      if (!isHeld || repeating.includes(key.face)) press(key);
      return true;
    },
  });
  panel.addEventListener('keydown', options.onKeyDown);
  panel.addEventListener('click', ({ target }) => {
    const key = target instanceof Element && keyOf(target.closest('button'));
    if (!key) return;
    place = key;
    press(key);
  });
  panel.addEventListener(
    'blur',
    ({ relatedTarget }) => {
      // A dialog gives the focus back.
      if (relatedTarget instanceof Element && !relatedTarget.closest('dialog')) close();
    },
    true,
  );
  const watcher = new IntersectionObserver((entries) => {
    if (!entries.at(-1)?.isIntersecting) close();
  });

  let isOpen = true;
  function close() {
    if (!isOpen) return;
    isOpen = false;
    watcher.disconnect();
    returnKeys();
    uncover();
    if (panel.contains(document.activeElement)) takeFocus(options.control);
    panel.remove();
  }

  setFocusRole(panel, { typesFor: options.control });
  document.body.append(panel);
  panel.open = true;
  draw();
  const uncover = coverOthers(panel);
  const first = buttons[keys.findIndex(({ row }) => row === place.row)];
  if (first) takeFocus(first);
  watcher.observe(field);
}
