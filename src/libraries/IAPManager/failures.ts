import { $logger } from '../../foundation/services/logger';
import { LoggerMessageLevels } from '../../foundation/services/RemoteLogger';
import { failureOf } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import type { StoreError } from '../../platform/storeBilling';

/** Tells the operator what went wrong, and nothing of the receipt that it went wrong with. */
export function logError(context: string, given: unknown) {
  const message = `IAPManager: ${context}`;
  const { name, code, message: reason } = (given ?? {}) as StoreError & { name?: string };
  const error = { name, code, message: reason, ...failureOf(given) };
  console.warn(message, error);
  $logger
    .logMessage({
      message,
      level: LoggerMessageLevels.ERROR,
      stackTrace: JSON.stringify({ error }),
    })
    .catch((error) => console.warn('A record of a purchase was lost', error));
}

/** Says that nothing is being bought any more, and why. */
export const rejectPayment = ({ code, message }: StoreError = {}) =>
  getStore()?.dispatch(PurchaseActions.updateLicenceFailure({ name: code, message }));
