import { addLayer, setFocusRole, takeFocus } from '../focusEngine';
import { absorbBackKey, captureKeys } from '../remote';
import { createPanel } from './createPanel';
import { createTyping } from './createTyping';
import { findNextKey, type Key, keysFor, type Place } from './keys';
import { liftPage } from './liftPage';

export interface KeyboardOptions {
  /** The control around the field. It gets the focus back when the viewer closes the keyboard. */
  control: HTMLElement;
  /** Called when the viewer selects the key that finishes the text. */
  onDone(): void;
  /**
   * Called when any key but a digit is pressed while the on-screen keyboard is open, for example on a
   * computer's keyboard.
   */
  onKeyDown(event: KeyboardEvent): void;
}

const DIGIT = /^\d$/;
/** Keys of the on-screen keyboard that repeat their action while the viewer holds the select key. */
const repeatingKeys: (string | undefined)[] = ['⌫', '◀', '▶'];

/**
 * Displays the on-screen keyboard over the lower part of the screen. The keyboard handles all keys of
 * the remote until the viewer closes it, another control gets the focus, or the field disappears.
 */
export function showKeyboard(field: HTMLInputElement, options: KeyboardOptions) {
  const { control, onDone, onKeyDown } = options;
  const keys = keysFor(field);
  const typing = createTyping(field, keys, () => {
    close();
    onDone();
  });
  const { element, keyOf, buttonOf, draw } = createPanel(field, keys);

  function press(key: Key) {
    typing.press(key);
    if (element.isConnected) draw(typing.faceOf, typing.isHidden());
  }

  let place: Place = { row: 2, column: 0 };
  const releaseKeys = captureKeys({
    onBack() {
      close();
      absorbBackKey();
    },
    onArrow(direction, isHeld) {
      const key = keyOf(document.activeElement);
      const next = key && findNextKey(keys, key, place, direction, isHeld);
      place = next?.place ?? place;
      return buttonOf(next?.key);
    },
    onSelect(isHeld) {
      const key = keyOf(document.activeElement);
      // Handle the ✓ key only when it's released: it closes the keyboard, and the control that is
      // focused next must not receive the same press.
      if (!key || key.face === '✓') return false;
      if (!isHeld || repeatingKeys.includes(key.face)) press(key);
      return true;
    },
  });
  element.addEventListener('keydown', (event) => {
    // Type digits without closing the on-screen keyboard: they may come from the remote.
    const digit = keys.find(({ face }) => face === event.key && DIGIT.test(face));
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
    // Close the on-screen keyboard, unless the focus is in a dialog. The keyboard itself is a dialog,
    // and any other dialog returns the focus when it closes.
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
    releaseKeys();
    removeLayer();
    restorePage();
    if (element.contains(document.activeElement)) takeFocus(control);
    element.remove();
  }

  setFocusRole(element, { typesFor: control });
  document.body.append(element);
  element.open = true;
  draw(typing.faceOf, typing.isHidden());
  const removeLayer = addLayer(element);
  const restorePage = liftPage(field, element);
  const first = buttonOf(keys.find(({ row }) => row === place.row));
  if (first) takeFocus(first);
  watcher.observe(field);
}
