import { isPlatformWebos } from './detection';
import { focusPointed, isCovered } from './focusEngine';
import { onKeyboardShown } from './webos';

type Listener = (target: Element, event: MouseEvent) => void;

function listen(type: 'pointerdown' | 'mousedown' | 'mousemove' | 'click', listener: Listener) {
  const handle = (event: MouseEvent) => {
    if (event.target instanceof Element) listener(event.target, event);
  };
  // Handle clicks before the components do, so that clicks on covered controls can be stopped.
  document.addEventListener(type, handle, type === 'click');
}

const findControl = (target: Element) => target.closest('[data-focus-key]');

/** Makes the focus follow the pointer: the control that the pointer moves to gets the focus. */
function followPointer() {
  let isKeyboardShown = false;
  onKeyboardShown((isShown) => {
    isKeyboardShown = isShown;
  });
  let [lastX, lastY] = [-1, -1];
  listen('mousemove', (target, { clientX, clientY }) => {
    // Ignore events without a movement: older browsers send them when the content moves below the
    // pointer.
    const hasMoved = clientX !== lastX || clientY !== lastY;
    [lastX, lastY] = [clientX, clientY];
    // Don't move the focus while the on-screen keyboard is open: the pointer crosses controls on its
    // way to a key, and focusing them would close the keyboard.
    if (hasMoved && !isKeyboardShown) focusPointed(target);
  });
}

/**
 * Lets the pointer of a device, or a mouse, focus and press controls. Controls below an open dialog or
 * panel don't react.
 */
export function connectPointer() {
  /** The control of the last press. Null if no control was pressed. */
  let pressed: Element | null = null;
  /** The control of the second to last press. Null if no control was pressed. */
  let previous: Element | null = null;
  /**
   * Whether this is the second press of a double click, and another control has appeared under the
   * pointer since the first press.
   */
  const isLate = ({ detail: pressCount }: MouseEvent) =>
    pressCount > 1 && previous !== null && pressed !== previous;

  // Store the pressed control on `pointerdown`, since touches don't always cause a `mousedown`.
  listen('pointerdown', (target) => {
    previous = pressed;
    pressed = findControl(target);
  });
  listen('mousedown', (target, event) => {
    // Do nothing if a component has handled the press, or if the browser places the caret in a text
    // field.
    if (event.defaultPrevented || (target.matches('input') && !isCovered(target))) return;
    // Prevent the browser's own focus change, which would scroll lists before the click.
    event.preventDefault();
    if (!isLate(event)) focusPointed(target);
  });
  listen('click', (target, event) => {
    const control = findControl(target);
    // Stop clicks on covered controls, and the second click of a double click if it hits another
    // control than the first. Let clicks beside controls pass: they close the open dialog or panel.
    if (control && (isCovered(control) || isLate(event))) event.stopPropagation();
  });
  if (isPlatformWebos) followPointer();
}
