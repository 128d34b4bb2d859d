import { type KeyboardEvent, type RefObject, useEffect, useEffectEvent } from 'react';
import { television } from '../../config/build';
import { isWebBased } from './detection';
import { focusedElement, moveFocus, nextFocus, takeFocus } from './focusEngine';
import { absorbBackKey, keyOf } from './remote';

const remoteCodes: Record<string, number> = television.remoteKeys;

/** Returns what a key does while the viewer types: "edit" changes the text, "select" and "back" end typing. */
function keyInField(event: globalThis.KeyboardEvent, { value }: HTMLInputElement) {
  const { key, keyCode, repeat, isComposing } = event;
  // While a word is being composed, all keys choose its letters, except for those of the remote.
  if (isComposing && !Object.values(remoteCodes).includes(keyCode)) return 'edit';
  // Some remotes send Backspace for "back". A viewer who holds it to clear the field doesn't want to leave.
  if (key === 'Backspace') return value || repeat ? 'edit' : 'back';
  return key === 'ArrowLeft' || key === 'ArrowRight' ? 'edit' : keyOf(event);
}

const controlOf = (field: Element | null) => field?.closest<HTMLElement>('[data-focus-key]');
const fieldOf = (control: Element | undefined) => control?.querySelector('input');

/** Comes with the first field, to be there when the viewer wants to type. */
const loadKeyboard = () => import('./keyboard/showKeyboard');

/** Without an end of its own, a text leads to what comes next in its form. */
function finish(control: HTMLElement, onSubmit: (() => void) | undefined) {
  takeFocus(control);
  if (onSubmit) return onSubmit();
  const next = nextFocus('down');
  if (next) moveFocus(next);
}

/**
 * Takes a field through the typing. A real keyboard begins with the first letter; for the remote the
 * set's own comes when the field gets the focus.
 */
export function useTyping(
  field: RefObject<HTMLInputElement | null>,
  onSubmit: (() => void) | undefined,
) {
  const finishOnScreen = useEffectEvent((control: HTMLElement) => {
    finish(control, onSubmit);
    const next = focusedElement();
    if (next !== control) fieldOf(next)?.focus();
  });

  useEffect(() => {
    const input = field.current;
    const control = controlOf(input);
    if (!input || !control) return;
    let isByHand = false;
    // The key itself arrives where the focus is by then.
    const begin = (event: globalThis.KeyboardEvent) => {
      if (event.target === input) return;
      const { key, keyCode } = event;
      // A remote that sends Backspace for "back" leaves the screen with it, once typing has ended.
      const isErasing = key === 'Backspace' && keyCode !== remoteCodes.BACK && input.value !== '';
      isByHand = key.length === 1 || isErasing;
      if (isByHand) input.focus();
      isByHand = false;
      // On a keyboard this is the back key, too.
      if (isErasing) event.stopPropagation();
    };
    const openKeyboard = async () => {
      if (isByHand) return;
      const keyboard = await loadKeyboard().catch((error) =>
        console.warn('The keyboard cannot be loaded', error),
      );
      if (document.activeElement !== input) return;
      // Without it, a field is of no use to the remote; the next press tries again.
      if (!keyboard) takeFocus(control);
      keyboard?.showKeyboard(input, {
        control,
        onKeyDown: begin,
        onDone: () => finishOnScreen(control),
      });
    };

    control.addEventListener('keydown', begin);
    // The browsers of sets bring their own.
    if (!isWebBased) {
      // A failure matters only if it happens again when the viewer wants to type.
      loadKeyboard().catch(() => {});
      input.addEventListener('focus', openKeyboard);
    }
    return () => {
      control.removeEventListener('keydown', begin);
      input.removeEventListener('focus', openKeyboard);
    };
  }, [field]);

  return function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    const key = keyInField(event.nativeEvent, event.currentTarget);
    const isEnd = key === 'select' || key === 'back';
    if (isEnd || key === 'edit') event.stopPropagation();
    if (!isEnd) return;
    // The control would take the key for a press.
    event.preventDefault();
    const control = controlOf(event.currentTarget);
    if (!control) return;
    if (key === 'select') return finish(control, onSubmit);
    takeFocus(control);
    absorbBackKey();
  };
}
