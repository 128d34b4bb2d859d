import { $logger } from '../../foundation/services/logger';
import { LoggerMessageLevels } from '../../foundation/services/RemoteLogger';
import { failureOf } from '../../lib/store/core/failures';

/** Tells the operator what went wrong, and nothing of the receipt that it went wrong with. */
export function logError(context: string, error: unknown) {
  const message = `IAPManager: ${context}`;
  console.warn(message, error);
  const { name, code, message: reason } = (error ?? {}) as Error & { code?: string };
  const stackTrace = JSON.stringify({
    error: { name, code, message: reason, ...failureOf(error) },
  });
  $logger
    .logMessage({ message, level: LoggerMessageLevels.ERROR, stackTrace })
    .catch((error) => console.warn('A record of a purchase was lost', error));
}
