import { $logger } from '../../foundation/services/logger';
import { LoggerMessageLevels } from '../../foundation/services/RemoteLogger';
import { failureOf } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import type { StoreError } from '../../platform/storeBilling';

/**
 * Logs an error for the operator. Copies only known fields, so that the log never contains a receipt.
 */
export function logError(context: string, thrown: unknown) {
  const message = `IAPManager: ${context}`;
  const { name, code, message: reason } = (thrown ?? {}) as StoreError & { name?: string };
  const error = { name, code, message: reason, ...failureOf(thrown) };
  console.warn(message, error);
  $logger
    .logMessage({
      message,
      level: LoggerMessageLevels.ERROR,
      stackTrace: JSON.stringify({ error }),
    })
    .catch((error) => console.warn("A purchase error can't be logged", error));
}

/** Marks the current purchase as failed in the Redux store. */
export const rejectPayment = ({ code, message }: StoreError = {}) =>
  getStore()?.dispatch(PurchaseActions.updateLicenceFailure({ name: code, message }));
