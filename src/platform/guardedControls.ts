import './guardedControls.css';

/**
 * Controls with the attribute `data-guarded` spend money, or close a message about a purchase. They
 * ignore the select key while the viewer may still mean something else: the key has to be pressed after
 * the control has been visible for a second, and a second after the previous press. An ignored press
 * counts as a press, too, so that a viewer who presses the key again and again buys nothing. An arrow key
 * ends the pause after a press, because it shows that the viewer has seen the control.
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

/**
 * Returns whether a control ignores the select key. `pause` is the time since the previous press, in
 * milliseconds. To show that the press was noticed, the control lights up again.
 */
export function ignoresPress(control: HTMLElement | undefined, pause: number): boolean {
  if (control?.dataset.guarded === undefined) return false;
  if (pause > MIN_PAUSE_MS && !isAppearing(control)) return false;
  control.animate({ opacity: [0.4, 1] }, MIN_PAUSE_MS);
  return true;
}
