import { addLayer, takeFocus } from './focusEngine';
import { takeKeys } from './remote';

/** What the set's own dialogs are made of. */
export function textElement(name: string, text: string) {
  const element = document.createElement(name);
  element.textContent = text;
  return element;
}

export function buttonElement(text: string, focusKey: string, onPress: () => void) {
  const button = document.createElement('button');
  button.type = 'button';
  button.textContent = text;
  button.dataset.focusKey = focusKey;
  button.addEventListener('click', onPress);
  return button;
}

/**
 * Lays a dialog over everything. It takes every key, its first button the focus, until the returned
 * function is called.
 */
export function openModal(dialog: HTMLDialogElement, onBack: () => void): () => void {
  const returnKeys = takeKeys({ onBack });
  // The engine's own way to close would pass the rule about the back key.
  dialog.addEventListener('cancel', (event) => event.preventDefault());
  // All that it says, since the remote reaches nothing but its buttons.
  const texts = [...dialog.querySelectorAll(':not(button)')].filter(
    (one) => !one.childElementCount,
  );
  dialog.setAttribute('aria-label', texts.map(({ textContent }) => textContent).join(' '));
  document.body.append(dialog);
  dialog.showModal();
  const uncover = addLayer(dialog);
  const first = dialog.querySelector('button');
  if (first) takeFocus(first);
  return () => {
    returnKeys();
    // Closing gives the focus back to what had it.
    dialog.close();
    dialog.remove();
    uncover();
  };
}
