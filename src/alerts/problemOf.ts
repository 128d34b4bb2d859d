import { type Failure, isRejection } from '../lib/store/core/failures';
import { ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../localisation/labelKeys';
import { isLabelKey } from '../localisation/service';
import { isConnected } from '../platform/connectivity';

const SORRY = ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE;

/**
 * The key of the text that says best why a request failed: the service's own reason where there is
 * a text for it, else `refused` when it said no, and no more than that something went wrong when it
 * is the service that has a problem.
 */
export function problemOf(failure: Failure = {}, refused: string = SORRY): string {
  if (!isConnected()) return ERROR_DESCRIPTION_LABELS.OFFLINE;
  const reason = failure.messages?.find(isLabelKey);
  return reason ?? (isRejection(failure) ? refused : SORRY);
}
