import type { RequestOptions } from '../../../foundation/http/steps';
import { type Failure, failureOf, isPermanentRejection, TOO_MANY_REQUESTS } from '../core/failures';
import { accountHere } from './accountHere';

const ATTEMPTS = 3;
const PAUSE = 10_000;
/** After the service has said that it is asked too often. */
const LONG_PAUSE = 30_000;

const pauseAfter = ({ status }: Failure) => (status === TOO_MANY_REQUESTS ? LONG_PAUSE : PAUSE);

/**
 * Sends the receipt of this account until the service has taken it: one lost answer must not cost the
 * buyer what they have paid, nor bring it to anybody else. Fails with the last failure.
 */
export async function handOver(
  account: string | undefined,
  send: (buyer: Pick<RequestOptions, 'user'>) => Promise<unknown>,
  attempts = ATTEMPTS,
): Promise<unknown> {
  if (!account || account !== accountHere()) throw new Error('The buyer has left');
  try {
    return await send({ user: account });
  } catch (error) {
    const failure = failureOf(error);
    if (attempts <= 1 || isPermanentRejection(failure) || account !== accountHere()) throw error;
    await new Promise((resolve) => setTimeout(resolve, pauseAfter(failure)));
    return handOver(account, send, attempts - 1);
  }
}
