import './dialog.css';
import { coverOthers, takeFocus } from './focusEngine';
import { takeKeys } from './remote';

/** The set's own alert. It stands above everything and takes every key until a button is pressed. */
export interface DialogOptions {
  title: string;
  message?: string;
  /** Without any, the dialog has one button that closes it. */
  buttons?: { text: string; onPress?: () => void }[];
  /** Whether the back key closes it without an answer. */
  isCancelable?: boolean;
  /** Called when it was closed so. */
  onCancel?: () => void;
}

/** Those that are open, with the way to close each. */
const open = new Set<() => void>();

/** Closes every dialog without an answer. */
export function dismissDialogs() {
  for (const close of [...open].reverse()) close();
}

function textElement(name: string, text: string | undefined) {
  if (!text) return [];
  const element = document.createElement(name);
  element.textContent = text;
  return [element];
}

/** Gives the way to close it without an answer. */
export function showDialog(options: DialogOptions): () => void {
  const { title, message, buttons = [], isCancelable = false, onCancel } = options;
  const dialog = document.createElement('dialog');
  dialog.className = 'set-dialog';
  dialog.setAttribute('role', 'alertdialog');

  const returnKeys = takeKeys({
    onBack: () => {
      if (!isCancelable) return;
      close();
      onCancel?.();
    },
  });
  function close() {
    if (!open.delete(close)) return;
    returnKeys();
    // Closing gives the focus back to what had it.
    dialog.close();
    dialog.remove();
    uncover();
  }

  const row = document.createElement('div');
  row.append(
    ...(buttons.length > 0 ? buttons : [{ text: 'OK', onPress: undefined }]).map(
      ({ text, onPress }) => {
        const button = document.createElement('button');
        button.type = 'button';
        button.textContent = text;
        button.dataset.focusKey = `DIALOG-${text}`;
        button.addEventListener('click', () => {
          close();
          onPress?.();
        });
        return button;
      },
    ),
  );
  dialog.append(...textElement('h2', title), ...textElement('p', message), row);
  // The engine's own way to close would pass the rule about the back key.
  dialog.addEventListener('cancel', (event) => event.preventDefault());
  document.body.append(dialog);
  open.add(close);
  dialog.showModal();
  const uncover = coverOthers(dialog);
  const [first] = row.children;
  if (first instanceof HTMLElement) takeFocus(first);
  return close;
}
