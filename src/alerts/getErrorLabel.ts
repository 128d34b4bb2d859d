import { type Failure, isRejection } from '../lib/store/core/failures';
import { ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../localisation/labelKeys';
import { isLabelKey } from '../localisation/service';
import { isConnected } from '../platform/connectivity';

const DEFAULT_LABEL = ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE;

/** Returns the label key of the service's own reason for a failure, if a label exists for it. */
export const findReason = ({ messages }: Failure) => messages?.find(isLabelKey);

/**
 * Returns the label key of the message that best explains why a request failed. The first of these that
 * applies:
 *
 * - the device is offline
 * - the service's own reason, if a label exists for it
 * - `rejected`, if the service has rejected the request
 * - a general message
 */
export function getErrorLabel(failure: Failure = {}, rejected: string = DEFAULT_LABEL): string {
  if (!isConnected()) return ERROR_DESCRIPTION_LABELS.OFFLINE;
  return findReason(failure) ?? (isRejection(failure) ? rejected : DEFAULT_LABEL);
}
