import type { LabelValues } from '../foundation/text';
import { ALERTS } from '../localisation/labelKeys';
import { showAlert } from './showAlert';

/** Shows a message with only an OK button. The texts are label keys. */
export const showNotice = (title: string, subtitle?: string, tokens?: LabelValues) =>
  showAlert({ title, subtitle, tokens, buttons: [{ text: ALERTS.OK, dismissAlert: true }] });
