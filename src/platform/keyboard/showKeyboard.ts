import { addLayer, setFocusRole, takeFocus } from '../focusEngine';
import { absorbBackKey, takeKeys } from '../remote';
import { type Key, keyBeside, keysFor, type Place } from './keys';
import { liftPage } from './liftPage';
import { panelFor } from './panelFor';
import { typingIn } from './typing';

/** The set's keyboard. It types into a field, and takes all keys of the remote meanwhile. */
export interface KeyboardOptions {
  /** The control around the field, to which the focus returns. */
  control: HTMLElement;
  /** The viewer says that the text is whole. */
  onDone(): void;
  /** Told of the keys of a real keyboard, which types into the field itself. */
  onKeyDown(event: KeyboardEvent): void;
}

const isDigit = /^\d$/;
/** They go on while they are held. */
const repeating: (string | undefined)[] = ['⌫', '◀', '▶'];

/** Lays it over the lower part of the screen, until the focus or the field is gone. */
export function showKeyboard(field: HTMLInputElement, options: KeyboardOptions) {
  const { control, onDone, onKeyDown } = options;
  const keys = keysFor(field);
  const typing = typingIn(field, keys, () => {
    close();
    onDone();
  });
  const { element, keyOf, buttonOf, draw } = panelFor(field, keys);

  function press(key: Key) {
    typing.press(key);
    if (element.isConnected) draw(typing.faceOf, typing.isHidden());
  }

  let place: Place = { row: 2, column: 0 };
  const returnKeys = takeKeys({
    onBack() {
      close();
      absorbBackKey();
    },
    onArrow(direction, isHeld) {
      const key = keyOf(document.activeElement);
      const next = key && keyBeside(keys, key, place, direction, isHeld);
      place = next?.place ?? place;
      return buttonOf(next?.key);
    },
    onSelect(isHeld) {
      const key = keyOf(document.activeElement);
      // What has the focus afterwards must not hear of the same press.
      if (!key || key.face === '✓') return false;
      if (!isHeld || repeating.includes(key.face)) press(key);
      return true;
    },
  });
  element.addEventListener('keydown', (event) => {
    // Remotes have digits, too: whoever presses one still needs the letters.
    const digit = keys.find(({ face }) => face === event.key && isDigit.test(face));
    if (digit) press(digit);
    else onKeyDown(event);
  });
  element.addEventListener('click', ({ target }) => {
    const key = target instanceof Element && keyOf(target.closest('button'));
    if (!key) return;
    place = key;
    press(key);
  });

  function handleBlur({ relatedTarget }: FocusEvent) {
    // A dialog gives the focus back.
    if (relatedTarget instanceof Element && !relatedTarget.closest('dialog')) close();
  }
  element.addEventListener('blur', handleBlur, true);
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
    lowerPage();
    if (element.contains(document.activeElement)) takeFocus(control);
    element.remove();
  }

  setFocusRole(element, { typesFor: control });
  document.body.append(element);
  element.open = true;
  draw(typing.faceOf, typing.isHidden());
  const uncover = addLayer(element);
  const lowerPage = liftPage(field, element);
  const first = buttonOf(keys.find(({ row }) => row === place.row));
  if (first) takeFocus(first);
  watcher.observe(field);
}
