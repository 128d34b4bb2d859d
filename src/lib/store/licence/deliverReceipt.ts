import type { RequestOptions } from '../../../foundation/http/steps';
import { type Failure, failureOf, isPermanentRejection, TOO_MANY_REQUESTS } from '../core/failures';
import { getAccountId } from './getAccountId';

const MAX_ATTEMPTS = 3;
const RETRY_DELAY_MS = 10_000;
/** Delay before a receipt is sent again if the service has received too many requests (429). */
const THROTTLED_RETRY_DELAY_MS = 30_000;

const getRetryDelay = ({ status }: Failure) =>
  status === TOO_MANY_REQUESTS ? THROTTLED_RETRY_DELAY_MS : RETRY_DELAY_MS;

/**
 * Sends the receipt of a purchase to the service, and retries after temporary errors. Throws an error
 * if all attempts fail, or if the buyer is no longer signed in, because another account would get the
 * plan. Calls `onFailure` after each failed attempt.
 */
export async function deliverReceipt(
  account: string | undefined,
  send: (buyer: Pick<RequestOptions, 'user'>) => Promise<unknown>,
  onFailure?: (failure: Failure) => void,
  attempts = MAX_ATTEMPTS,
): Promise<unknown> {
  if (!account || account !== getAccountId()) throw new Error('The buyer is no longer signed in');
  try {
    return await send({ user: account });
  } catch (error) {
    const failure = failureOf(error);
    onFailure?.(failure);
    if (attempts <= 1 || isPermanentRejection(failure) || account !== getAccountId()) throw error;
    await new Promise((resolve) => setTimeout(resolve, getRetryDelay(failure)));
    return deliverReceipt(account, send, onFailure, attempts - 1);
  }
}
