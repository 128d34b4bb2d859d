import { type KeyboardEvent, type RefObject, useEffect, useEffectEvent } from 'react';
import { television } from '../../config/build';
import { isWebBased } from './detection';
import { focusedElement, moveFocus, nextFocus, takeFocus } from './focusEngine';
import { absorbBackKey, keyOf } from './remote';

const remoteCodes: Record<string, number> = television.remoteKeys;

/**
 * Returns what a key does while the viewer types. "select" and "back" end typing. "edit" leaves the key
 * to the text field, for example to move the caret. The result for a character is undefined: the
 * browser inserts it.
 */
function getKeyAction(event: globalThis.KeyboardEvent, { value }: HTMLInputElement) {
  const { key, keyCode, repeat, isComposing } = event;
  // While a word is being composed, as in Japanese, all keys belong to that word, except for those of
  // the remote.
  if (isComposing && !Object.values(remoteCodes).includes(keyCode)) return 'edit';
  // In an empty field, treat Backspace as "back", since some remotes send it for the back key. Ignore
  // the repeated events of a held Backspace: the viewer was clearing the field.
  if (key === 'Backspace') return value || repeat ? 'edit' : 'back';
  return key === 'ArrowLeft' || key === 'ArrowRight' ? 'edit' : keyOf(event);
}

const findControl = (field: Element | null) => field?.closest<HTMLElement>('[data-focus-key]');
const findField = (control: Element | undefined) => control?.querySelector('input');

/**
 * Loads the on-screen keyboard. This already happens when the first text field appears, so that the
 * keyboard is ready when the viewer wants to type.
 */
const loadKeyboard = () => import('./keyboard/showKeyboard');

/** Ends typing. Without `onSubmit`, the next control below the field gets the focus. */
function finishTyping(control: HTMLElement, onSubmit: (() => void) | undefined) {
  takeFocus(control);
  if (onSubmit) return onSubmit();
  const next = nextFocus('down');
  if (next) moveFocus(next);
}

/**
 * Handles the start and the end of typing in a text field. On a computer's keyboard, typing starts with
 * the first character. With the remote, pressing OK focuses the field, which opens an on-screen
 * keyboard. Returns the key handler for the field.
 */
export function useTyping(
  field: RefObject<HTMLInputElement | null>,
  onSubmit: (() => void) | undefined,
) {
  const handleDone = useEffectEvent((control: HTMLElement) => {
    finishTyping(control, onSubmit);
    const next = focusedElement();
    if (next !== control) findField(next)?.focus();
  });

  useEffect(() => {
    const input = field.current;
    const control = findControl(input);
    if (!input || !control) return;
    let isKeyboardUsed = false;
    // Moves the focus to the field when a character key is pressed. The browser then adds the character
    // to the field.
    const beginTyping = (event: globalThis.KeyboardEvent) => {
      if (event.target === input) return;
      const { key, keyCode } = event;
      // Whether the key deletes a character. Backspace does so if there is a text, unless it is the
      // back key of the remote.
      const isDeleting = key === 'Backspace' && keyCode !== remoteCodes.BACK && input.value !== '';
      isKeyboardUsed = key.length === 1 || isDeleting;
      if (isKeyboardUsed) input.focus();
      isKeyboardUsed = false;
      // Stop the event, since Backspace would also navigate back.
      if (isDeleting) event.stopPropagation();
    };
    const openKeyboard = async () => {
      if (isKeyboardUsed) return;
      const keyboard = await loadKeyboard().catch((error) =>
        console.warn('The keyboard cannot be loaded', error),
      );
      if (document.activeElement !== input) return;
      // If the keyboard couldn't be loaded, return the focus to the control, so that the viewer can try
      // again.
      if (!keyboard) takeFocus(control);
      keyboard?.showKeyboard(input, {
        control,
        onKeyDown: beginTyping,
        onDone: () => handleDone(control),
      });
    };

    control.addEventListener('keydown', beginTyping);
    // Open the client's own on-screen keyboard, unless the client runs in a device's browser, which has
    // a keyboard itself.
    if (!isWebBased) {
      // Ignore a failure for now: the keyboard is requested again when the viewer wants to type.
      loadKeyboard().catch(() => {});
      input.addEventListener('focus', openKeyboard);
    }
    return () => {
      control.removeEventListener('keydown', beginTyping);
      input.removeEventListener('focus', openKeyboard);
    };
  }, [field]);

  return function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    const key = getKeyAction(event.nativeEvent, event.currentTarget);
    const isFinished = key === 'select' || key === 'back';
    if (isFinished || key === 'edit') event.stopPropagation();
    if (!isFinished) return;
    // Prevent the browser from also pressing the control with this key.
    event.preventDefault();
    const control = findControl(event.currentTarget);
    if (!control) return;
    if (key === 'select') return finishTyping(control, onSubmit);
    takeFocus(control);
    absorbBackKey();
  };
}
