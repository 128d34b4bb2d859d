import type { Plan } from '../catalogue/plans';
import { HttpError } from '../core/http';
import type { ViewerCall } from '../core/routes';
import { memoizePerWorld } from '../core/world';
import { accountOf } from './accounts';
import { givePlan, type HeldPlan } from './heldPlans';

/** Something that was paid for in a store. */
type Purchase = Required<Pick<HeldPlan, 'provider' | 'since' | 'transactionId'>>;

/** Who has proved which purchase first. */
const claimsOf = memoizePerWorld(() => new Map<string, { owner: string; purchase: Purchase }>());

/**
 * Gives an account the plan that it has paid for in a store. A purchase belongs to the first account that
 * proves it, and proving it again changes nothing.
 */
export function claim(call: ViewerCall, plan: Plan, given: Purchase) {
  const { id } = accountOf(call);
  const claims = claimsOf(call);
  const { owner, purchase } = claims.get(given.transactionId) ?? { owner: id, purchase: given };
  if (owner !== id) throw new HttpError(409, 'This purchase belongs to another account');
  claims.set(given.transactionId, { owner, purchase });
  givePlan(call, plan, { ...purchase, status: 'ACTIVE' });
}
