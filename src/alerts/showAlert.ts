import type { LabelValues } from '../foundation/text';
import { translate } from '../localisation/service';
import { showDialog } from '../platform/dialog';

export interface AlertOptions {
  /** Label keys, as in the buttons. */
  title?: string;
  subtitle?: string;
  buttons: { text: string; onPress?: () => void }[];
  cancelable?: boolean;
  /** Fill the placeholders of both texts. */
  tokens?: LabelValues;
  /** What support asks for. */
  errorCode?: string;
}

/** Puts a question or an error to the viewer. */
export function showAlert({ title, subtitle, buttons, cancelable, tokens }: AlertOptions) {
  showDialog({
    title: title ? translate(title, tokens) : '',
    message: subtitle && translate(subtitle, tokens),
    buttons: buttons.map(({ text, onPress }) => ({ text: translate(text), onPress })),
    isCancelable: cancelable,
  });
}
