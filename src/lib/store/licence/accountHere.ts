import { $tokens } from '../../../foundation/tokens';

/** The account that buys; guests have none. */
export function accountHere(): string | undefined {
  const { claims } = $tokens;
  return claims?.gue ? undefined : claims?.sub;
}
