import type { Plan } from '../catalogue/plans';
import { Refusal } from '../core/answer';
import type { Asking } from '../core/routes';
import { keptForWorld } from '../core/world';
import { accountOf } from './accounts';
import { givePlan, type HeldPlan } from './heldPlans';

/** Something that was paid for in a store. */
type Purchase = Required<Pick<HeldPlan, 'provider' | 'since' | 'transactionId'>>;

/** Who has proved which purchase first. */
const claimsOf = keptForWorld(() => new Map<string, { owner: string; purchase: Purchase }>());

/**
 * Gives an account the plan that it has paid for in a store. A purchase belongs to the first account that
 * proves it, and proving it again changes nothing.
 */
export function claim(asking: Asking, plan: Plan, given: Purchase) {
  const { id } = accountOf(asking);
  const claims = claimsOf(asking);
  const { owner, purchase } = claims.get(given.transactionId) ?? { owner: id, purchase: given };
  if (owner !== id) throw new Refusal(409, 'This purchase belongs to another account');
  claims.set(given.transactionId, { owner, purchase });
  givePlan(asking, plan, { ...purchase, status: 'ACTIVE' });
}
