/*
 * Shows a playback error and its code in an alert with one button, which closes the alert and
 * calls `onConfirm` if it was given.
 */
import { showAlert } from '../../../alerts/showAlert';
import { ALERTS } from '../../../localisation/labelKeys';
import { isWebBased } from '../../../platform/detection';
import type { PlaybackErrorMessage } from './playbackAlerts';

export const showPlaybackError = (
  { title, message, code }: Omit<PlaybackErrorMessage, 'key'>,
  onConfirm?: () => void,
) =>
  showAlert({
    title,
    subtitle: message,
    errorCode: code,
    showCustomAlert: isWebBased,
    buttons: [{ text: ALERTS.OK, onPress: onConfirm, dismissAlert: true }],
  });
