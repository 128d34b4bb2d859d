import { ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../localisation/labelKeys';
import { showNotice } from './showNotice';

/** Says that what the viewer asked for did not happen. */
export const showFailure = () =>
  showNotice(
    ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
    ERROR_DESCRIPTION_LABELS.DEFAULT_ERROR_MESSAGE,
  );
