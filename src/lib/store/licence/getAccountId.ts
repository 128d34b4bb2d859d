import { $tokens } from '../../../foundation/tokens';

/** Returns the id of the signed-in account. Undefined for guests, who can't buy plans. */
export function getAccountId(): string | undefined {
  const { claims } = $tokens;
  return claims?.gue ? undefined : claims?.sub;
}
