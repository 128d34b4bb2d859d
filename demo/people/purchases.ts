import type { Plan } from '../catalogue/plans';
import { HttpError } from '../core/http';
import type { ViewerCall } from '../core/routes';
import { memoizePerWorld } from '../core/world';
import { type AccountPlan, grantPlan } from './accountPlans';
import { accountOf } from './accounts';

/** A purchase in a billing store. */
type Purchase = Required<Pick<AccountPlan, 'provider' | 'since' | 'transactionId'>>;

/**
 * The purchases whose receipts were sent, by transaction, with the id of the first account that sent
 * the receipt.
 */
const claimedPurchasesOf = memoizePerWorld(
  () => new Map<string, { owner: string; purchase: Purchase }>(),
);

/**
 * Gives an account the plan that the viewer has bought in a billing store. A purchase belongs to the
 * first account that sends its receipt. This account can send the receipt again, for example to restore
 * the purchase.
 */
export function claimPurchase(call: ViewerCall, plan: Plan, newPurchase: Purchase) {
  const { id } = accountOf(call);
  const claims = claimedPurchasesOf(call);
  const { owner, purchase } = claims.get(newPurchase.transactionId) ?? {
    owner: id,
    purchase: newPurchase,
  };
  if (owner !== id) throw new HttpError(409, 'This purchase belongs to another account');
  claims.set(newPurchase.transactionId, { owner, purchase });
  grantPlan(call, plan, { ...purchase, status: 'ACTIVE' });
}
