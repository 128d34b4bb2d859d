import './dialog.css';
import { buttonElement, openModal, textElement } from './modal';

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
  /** Whether only an answer closes it. */
  isLasting?: boolean;
}

/** Those that are open, with the way to close each. */
const open = new Set<() => void>();

export const isDialogOpen = () => open.size > 0;

/** Closes the dialogs without an answer. */
export function dismissDialogs() {
  for (const close of [...open].reverse()) close();
}

/** Gives the way to close it without an answer. */
export function showDialog(options: DialogOptions): () => void {
  const { title, message, buttons = [], isCancelable = false, onCancel, isLasting } = options;
  const dialog = document.createElement('dialog');
  dialog.className = 'set-dialog';
  dialog.setAttribute('role', 'alertdialog');

  const row = document.createElement('div');
  row.append(
    ...(buttons.length > 0 ? buttons : [{ text: 'OK', onPress: undefined }]).map(
      ({ text, onPress }) =>
        buttonElement(text, `DIALOG-${text}`, () => {
          close();
          onPress?.();
        }),
    ),
  );
  if (title) dialog.append(textElement('h2', title));
  if (message) dialog.append(textElement('p', message));
  dialog.append(row);

  const remove = openModal(dialog, () => {
    if (!isCancelable) return;
    close();
    onCancel?.();
  });
  let isOpen = true;
  function close() {
    if (isOpen) remove();
    isOpen = false;
    open.delete(close);
  }
  if (!isLasting) open.add(close);
  return close;
}
