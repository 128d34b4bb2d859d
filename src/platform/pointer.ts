import { isPlatformWebos } from './detection';
import { focusPointed, isCovered } from './focusEngine';
import { onKeyboardShown } from './webos';

type Listener = (target: Element, event: MouseEvent) => void;

function listen(type: 'pointerdown' | 'mousedown' | 'mousemove' | 'click', listener: Listener) {
  const handle = (event: MouseEvent) => {
    if (event.target instanceof Element) listener(event.target, event);
  };
  // Handle clicks before the components do, to be able to stop them. Components handle other events first.
  document.addEventListener(type, handle, type === 'click');
}

const controlAround = (target: Element) => target.closest('[data-focus-key]');

/** Focuses what the pointer moves to. */
function followPointer() {
  let isKeyboardShown = false;
  onKeyboardShown((isShown) => {
    isKeyboardShown = isShown;
  });
  let [lastX, lastY] = [-1, -1];
  listen('mousemove', (target, { clientX, clientY }) => {
    // Older browsers repeat the event when something else slides below the pointer.
    const hasMoved = clientX !== lastX || clientY !== lastY;
    [lastX, lastY] = [clientX, clientY];
    // The pointer passes over controls on its way to a key, and the focus would close the keyboard.
    if (hasMoved && !isKeyboardShown) focusPointed(target);
  });
}

/**
 * Connects the pointer of a device, or a mouse, to the focus; called once by the entry. Controls that a
 * dialog or panel covers get neither focus nor clicks.
 */
export function connectPointer() {
  /** The control that the latest press hit, and the one of the press before. */
  let pressed: Element | null = null;
  let previous: Element | null = null;
  /** Whether the second press of a double click hits what has come in place of the pressed control. */
  const isLate = ({ detail: pressCount }: MouseEvent) =>
    pressCount > 1 && previous !== null && pressed !== previous;

  // Touches count as presses, too, but don't always cause a `mousedown`.
  listen('pointerdown', (target) => {
    previous = pressed;
    pressed = controlAround(target);
  });
  listen('mousedown', (target, event) => {
    // Skip presses that a component has handled, and those in text fields, where the browser places the caret.
    if (event.defaultPrevented || (target.matches('input') && !isCovered(target))) return;
    // Keep the browser from focusing the control itself: lists would slide before the click.
    event.preventDefault();
    if (!isLate(event)) focusPointed(target);
  });
  listen('click', (target, event) => {
    const control = controlAround(target);
    // Let clicks beside the controls through: they close what is open.
    if (control && (isCovered(control) || isLate(event))) event.stopPropagation();
  });
  if (isPlatformWebos) followPointer();
}
