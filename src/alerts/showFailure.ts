import { ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../localisation/labelKeys';
import { isConnected } from '../platform/connectivity';
import { showNotice, showPurchaseNotice } from './showNotice';

const { DEFAULT_ERROR_MESSAGE } = ERROR_TITLE_LABELS;
const getDescription = () =>
  isConnected() ? ERROR_DESCRIPTION_LABELS.DEFAULT_ERROR_MESSAGE : ERROR_DESCRIPTION_LABELS.OFFLINE;

/** Shows a general error message or, without a network, the message that the device is offline. */
export const showFailure = () => showNotice(DEFAULT_ERROR_MESSAGE, getDescription());

/** Like `showFailure`, for a purchase that has failed. A hasty press doesn't close the message. */
export const showPurchaseFailure = () =>
  showPurchaseNotice(DEFAULT_ERROR_MESSAGE, getDescription());
