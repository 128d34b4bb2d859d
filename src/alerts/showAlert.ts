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
  /**
   * Whether a press on the button also closes the client's own alert. If not, `onPress` has to close
   * it. An alert that the device displays is closed by every button.
   */
  dismissAlert?: boolean;
}

export interface AlertOptions {
  /** `title`, `subtitle` and the texts of the buttons are label keys. */
  title?: string;
  subtitle?: string;
  /**
   * The buttons of the alert. The last button should change nothing, such as "Cancel", because the back
   * key has the same effect.
   */
  buttons: AlertButton[];
  /**
   * Whether the back key closes a device's alert that has several buttons, true by default. The back
   * key always closes other alerts.
   */
  cancelable?: boolean;
  /** Values for the placeholders in `title` and `subtitle`. */
  tokens?: LabelValues;
  /** A translated text that replaces the subtitle, for example the name of a title. */
  translatedSubTitle?: string;
  /**
   * Whether to show the client's own alert even if the device can display alerts. Only the client's own
   * alert supports `translatedTitle`, `markdown` and `errorCode`.
   */
  showCustomAlert?: boolean;
  translatedTitle?: string;
  /** Markdown text that replaces title and subtitle. */
  markdown?: string;
  /**
   * Whether the buttons ignore hasty presses. Set this for messages about purchases, and for questions
   * about a loss that can't be undone.
   */
  isGuarded?: boolean;
  /** Error code that viewers tell the support team. */
  errorCode?: string;
}

/**
 * Shows a question or an error message. Returns a function that closes the alert if the device displays
 * it. For the client's own alert, the function does nothing.
 */
export function showAlert({ showCustomAlert, ...options }: AlertOptions): () => void {
  const buttons = options.buttons.map((button) => ({ ...button, text: translate(button.text) }));
  if (isWebBased || showCustomAlert || options.markdown) {
    navigate(STACK_NAMES.Alert, { ...options, buttons });
    return noop;
  }
  const { title, subtitle, translatedSubTitle, tokens, cancelable = true, isGuarded } = options;
  return showDialog({
    title: title ? translate(title, tokens) : '',
    message: translatedSubTitle || (subtitle && translate(subtitle, tokens)),
    buttons,
    isCancelable: cancelable || buttons.length < 2,
    onCancel: buttons.at(-1)?.onPress,
    isGuarded,
  });
}
