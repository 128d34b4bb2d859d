import './dialog.css';
import { createButton, createTextElement, openModal } from './modal';

/**
 * The content of an alert of the device. The alert covers everything and receives every key press until
 * it is closed.
 */
export interface DialogOptions {
  title: string;
  message?: string;
  /** The buttons of the alert. By default, there is a single button, "OK". */
  buttons?: { text: string; onPress?: () => void }[];
  /** Whether the back key closes the alert without an answer. */
  isCancelable?: boolean;
  /** Called when the back key has closed the alert. */
  onCancel?: () => void;
  /** Whether `dismissDialogs` leaves the alert open, because the viewer has to answer it. */
  isLasting?: boolean;
  /** Whether the buttons ignore hasty presses, for example because the message is about a purchase. */
  isGuarded?: boolean;
}

/** Functions that close the open dialogs, except for those with `isLasting`. */
const dismissibleDialogs = new Set<() => void>();

/** Whether a dialog is open that `dismissDialogs` would close. */
export const isDialogOpen = () => dismissibleDialogs.size > 0;

/** Closes all dialogs except for those with `isLasting`, without pressing any of their buttons. */
export function dismissDialogs() {
  for (const close of [...dismissibleDialogs].reverse()) close();
}

/** Shows an alert. Returns a function that closes it without an answer. */
export function showDialog(options: DialogOptions): () => void {
  const { title, message, buttons = [], isCancelable = false, onCancel, isLasting } = options;
  const dialog = document.createElement('dialog');
  dialog.className = 'device-dialog';
  dialog.setAttribute('role', 'alertdialog');

  const row = document.createElement('div');
  row.append(
    ...(buttons.length > 0 ? buttons : [{ text: 'OK', onPress: undefined }]).map(
      ({ text, onPress }) => {
        const press = () => {
          close();
          onPress?.();
        };
        return createButton(text, `DIALOG-${text}`, press, options);
      },
    ),
  );
  if (title) dialog.append(createTextElement('h2', title));
  if (message) dialog.append(createTextElement('p', message));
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
    dismissibleDialogs.delete(close);
  }
  if (!isLasting) dismissibleDialogs.add(close);
  return close;
}
