import { addLayer, takeFocus } from './focusEngine';
import { captureKeys } from './remote';

export function createTextElement(name: string, text: string) {
  const element = document.createElement(name);
  element.textContent = text;
  return element;
}

export function createButton(
  text: string,
  focusKey: string,
  onPress: () => void,
  { isGuarded }: { isGuarded?: boolean } = {},
) {
  const button = document.createElement('button');
  button.type = 'button';
  button.textContent = text;
  button.dataset.focusKey = focusKey;
  if (isGuarded) button.dataset.guarded = '';
  button.addEventListener('click', onPress);
  return button;
}

/**
 * Displays a dialog above everything else, with the focus on its first button. The dialog receives
 * every key press until the returned function is called.
 */
export function openModal(dialog: HTMLDialogElement, onBack: () => void): () => void {
  const releaseKeys = captureKeys({ onBack });
  // Prevent the browser from closing the dialog: only `onBack` decides what the back key does.
  dialog.addEventListener('cancel', (event) => event.preventDefault());
  // Use all texts as the dialog's name for screen readers, since the focus only reaches the buttons.
  const texts = [...dialog.querySelectorAll(':not(button)')].filter(
    (one) => !one.childElementCount,
  );
  dialog.setAttribute('aria-label', texts.map(({ textContent }) => textContent).join(' '));
  document.body.append(dialog);
  dialog.showModal();
  const removeLayer = addLayer(dialog);
  const first = dialog.querySelector('button');
  if (first) takeFocus(first);
  return () => {
    releaseKeys();
    // Closing the dialog returns the focus to the element that had it before.
    dialog.close();
    dialog.remove();
    removeLayer();
  };
}
