import { ALERTS, ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../localisation/labelKeys';
import { showAlert } from './showAlert';

/** Says that what the viewer asked for did not happen. */
export const showFailure = () =>
  showAlert({
    title: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
    subtitle: ERROR_DESCRIPTION_LABELS.DEFAULT_ERROR_MESSAGE,
    buttons: [{ text: ALERTS.OK, dismissAlert: true }],
  });
