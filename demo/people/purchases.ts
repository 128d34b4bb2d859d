import type { Plan } from '../catalogue/plans';
import { Refusal } from '../core/answer';
import type { Asking } from '../core/routes';
import { keptForWorld } from '../core/world';
import { accountOf } from './accounts';
import { givePlan, type HeldPlan } from './heldPlans';

/** The account that owns each purchase. */
const ownersOf = keptForWorld(() => new Map<string, string>());

/**
 * Gives an account what it has proved to have paid for in a store. A purchase belongs to the first
 * account that proves it, and proving it again changes nothing.
 */
export function claim(
  asking: Asking,
  plan: Plan,
  bought: Required<Pick<HeldPlan, 'provider' | 'since' | 'transactionId'>>,
) {
  const { id } = accountOf(asking);
  const owners = ownersOf(asking);
  const owner = owners.get(bought.transactionId) ?? id;
  if (owner !== id) throw new Refusal(409, 'This purchase belongs to another account');
  owners.set(bought.transactionId, id);
  givePlan(asking, plan, { ...bought, status: 'ACTIVE' });
}
