import type { LabelValues } from '../foundation/text';
import { ALERTS } from '../localisation/labelKeys';
import { type AlertOptions, showAlert } from './showAlert';

const createNotice =
  (options?: Partial<AlertOptions>) => (title: string, subtitle?: string, tokens?: LabelValues) =>
    showAlert({
      title,
      subtitle,
      tokens,
      buttons: [{ text: ALERTS.OK, dismissAlert: true }],
      ...options,
    });

/** Shows a message with only an OK button. The texts are label keys. */
export const showNotice = createNotice();

/**
 * Like `showNotice`, for messages about a purchase. A hasty press doesn't close them: the viewer might
 * pay again without having read them.
 */
export const showPurchaseNotice = createNotice({ isGuarded: true });
