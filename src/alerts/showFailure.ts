import { ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../localisation/labelKeys';
import { isConnected } from '../platform/connectivity';
import { showNotice } from './showNotice';

/** Shows a general error message or, without a network, the message that the device is offline. */
export const showFailure = () =>
  showNotice(
    ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
    isConnected()
      ? ERROR_DESCRIPTION_LABELS.DEFAULT_ERROR_MESSAGE
      : ERROR_DESCRIPTION_LABELS.OFFLINE,
  );
