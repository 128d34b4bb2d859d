import { ALERTS } from '../localisation/labelKeys';
import { showAlert } from './showAlert';

/** Tells the viewer something that they can only take note of. The texts are label keys. */
export const showNotice = (title: string, subtitle?: string) =>
  showAlert({ title, subtitle, buttons: [{ text: ALERTS.OK, dismissAlert: true }] });
