import { type Failure, isRejection } from '../lib/store/core/failures';
import { ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../localisation/labelKeys';
import { isLabelKey } from '../localisation/service';
import { isConnected } from '../platform/connectivity';

const DEFAULT_LABEL = ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE;

/**
 * Returns the label key of the message that explains best why a request failed. This is the service's
 * own reason if a label exists for it. Otherwise it is `rejected` if the service has rejected the
 * request, and a general message for all other errors.
 */
export function getErrorLabel(failure: Failure = {}, rejected: string = DEFAULT_LABEL): string {
  if (!isConnected()) return ERROR_DESCRIPTION_LABELS.OFFLINE;
  const reason = failure.messages?.find(isLabelKey);
  return reason ?? (isRejection(failure) ? rejected : DEFAULT_LABEL);
}
