import './guardedControls.css';
import { isReachable } from './focusEngine';

/**
 * Controls with the attribute `data-guarded` spend money, answer whether to delete a profile, or close a
 * message about a purchase. They ignore the select key while the viewer may still mean something else:
 * the key has to be pressed after the control has been visible for a second, and a second after the
 * previous press. An ignored press counts as a press, too, so that a viewer who presses the key again and
 * again buys nothing. An arrow key ends the pause after a press, because it shows that the viewer has
 * seen the control.
 *
 * Some messages have only guarded controls. The back key doesn't close these messages within a second
 * after another press of this key: the viewer has meant the screen below.
 *
 * The attribute has no effect on clicks of a pointer or a screen reader.
 */

/** Minimum time in milliseconds between two presses, if the second one is on a guarded control. */
const MIN_PAUSE_MS = 1000;

/**
 * Whether the control has been visible for less than a second. The style sheet measures this time,
 * because it begins with the first frame that displays the control.
 */
const isAppearing = (control: HTMLElement) =>
  getComputedStyle(control).getPropertyValue('--is-appearing') !== '';

/** Lights up a control again, to show that a press was noticed, but ignored. */
const lightUp = (control: HTMLElement) => control.animate({ opacity: [0.4, 1] }, MIN_PAUSE_MS);

/**
 * Returns whether a control ignores the select key. `pause` is the time since the previous press, in
 * milliseconds.
 */
export function ignoresPress(control: HTMLElement | undefined, pause: number): boolean {
  if (control?.dataset.guarded === undefined) return false;
  if (pause > MIN_PAUSE_MS && !isAppearing(control)) return false;
  lightUp(control);
  return true;
}

/**
 * Returns whether to ignore the back key while a control has the focus. `pause` is the time since the
 * previous press of the back key, in milliseconds.
 */
export function ignoresBackKey(control: HTMLElement | undefined, pause: number): boolean {
  if (control?.dataset.guarded === undefined || pause > MIN_PAUSE_MS) return false;
  const others = document.querySelectorAll<HTMLElement>('[data-focus-key]:not([data-guarded])');
  if ([...others].some(isReachable)) return false;
  lightUp(control);
  return true;
}
