import type { LabelValues } from '../foundation/text';
import { noop } from '../foundation/values';
import { translate } from '../localisation/service';
import { navigate } from '../navigation/navigator';
import { STACK_NAMES } from '../navigation/routes';
import { isWebBased } from '../platform/detection';
import { showDialog } from '../platform/dialog';

export interface AlertButton {
  text: string;
  onPress?: () => void;
  /** Closes an alert of the client's own; the set's closes by itself. */
  dismissAlert?: boolean;
}

export interface AlertOptions {
  /** Label keys, as in the buttons. */
  title?: string;
  subtitle?: string;
  /** The last one leaves things as they are: the back key stands for it. */
  buttons: AlertButton[];
  /** False where the viewer has to choose. */
  cancelable?: boolean;
  /** Fill the placeholders of both texts. */
  tokens?: LabelValues;
  /** A ready text in place of the subtitle, such as the name of a title. */
  translatedSubTitle?: string;
  /** The client's own alert in place of the set's. What follows is only seen there. */
  showCustomAlert?: boolean;
  translatedTitle?: string;
  /** Takes the place of both texts. */
  markdown?: string;
  /** What support asks for. */
  errorCode?: string;
}

/** Puts a question or an error to the viewer. The set's own alert can be taken back. */
export function showAlert({ showCustomAlert, ...options }: AlertOptions): () => void {
  const buttons = options.buttons.map((button) => ({ ...button, text: translate(button.text) }));
  if (isWebBased || showCustomAlert || options.markdown) {
    navigate(STACK_NAMES.Alert, { ...options, buttons });
    return noop;
  }
  const { title, subtitle, translatedSubTitle, tokens, cancelable = true } = options;
  return showDialog({
    title: title ? translate(title, tokens) : '',
    message: translatedSubTitle || (subtitle && translate(subtitle, tokens)),
    buttons,
    isCancelable: cancelable || buttons.length < 2,
    onCancel: buttons.at(-1)?.onPress,
  });
}
