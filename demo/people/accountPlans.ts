import { isSameFamily, type Plan } from '../catalogue/plans';
import type { Claims } from '../core/tokens';
import { memoizePerWorld, type World } from '../core/world';
import { allPlans } from '../records/licences';
import { isReplaced } from '../store/sales';
import { createHouseholds, type Household } from './households';

/** Payment providers and billing stores through which a viewer can pay for a plan. */
export const providers = [
  'ADYEN',
  'AMAZON_IAP',
  'APPLE_IAP',
  'GOOGLE_IAP',
  'MICROSOFT_IAP',
  'PAYPAL',
  'STRIPE',
] as const;
export type Provider = (typeof providers)[number];

/** The state of a plan that an account has or had. */
export interface AccountPlan {
  status: 'ACTIVE' | 'TRIAL_ACTIVE' | 'EXPIRED';
  /** Undefined for plans that nobody pays for, such as those from a university. */
  provider?: Provider;
  since: number;
  /** Id of the purchase, if the plan was bought in a billing store. */
  transactionId?: string;
}

interface Caller {
  world: World;
  viewer: Pick<Claims, 'sub'>;
}

const createPlans = ({ planIds = [], createdAt }: Household) =>
  new Map<number, AccountPlan>(
    planIds.map((id) => [id, { status: 'ACTIVE', provider: 'STRIPE', since: createdAt }]),
  );

const plansByAccount = memoizePerWorld(
  () => new Map(Object.values(createHouseholds()).map((one) => [one.id, createPlans(one)])),
);

const wasReplaced = (world: World, { transactionId }: AccountPlan) =>
  transactionId !== undefined && isReplaced(world, transactionId);

/**
 * Returns the current and former plans of an account, by their ids. Plans that were replaced in a
 * billing store get the status EXPIRED first.
 */
export function accountPlansOf({ world, viewer }: Caller): Map<number, AccountPlan> {
  const accounts = plansByAccount({ world });
  const plans = accounts.get(viewer.sub) ?? new Map<number, AccountPlan>();
  accounts.set(viewer.sub, plans);
  for (const one of plans.values()) if (wasReplaced(world, one)) one.status = 'EXPIRED';
  return plans;
}

export const isActive = (plan?: AccountPlan): plan is AccountPlan =>
  plan !== undefined && plan.status !== 'EXPIRED';

/** Returns the ids of the plans whose titles an account can watch. Some plans include others. */
export function unlockedPlanIdsOf(call: Caller): ReadonlySet<number> {
  const plans = accountPlansOf(call);
  const active = allPlans.filter(({ id }) => isActive(plans.get(id)));
  return new Set(active.flatMap(({ id, includes = [] }) => [id, ...includes]));
}

const isAlternative = (plan: Plan, other: Plan) => plan === other || isSameFamily(plan, other);

/**
 * Gives a plan to an account and ends its other plans of the same family, such as a smaller version.
 * Does nothing if a later purchase has replaced the plan already, because receipts can arrive late.
 */
export function grantPlan(call: Caller, plan: Plan, newPlan: AccountPlan) {
  const plans = accountPlansOf(call);
  const previous = allPlans
    .filter((other) => isAlternative(plan, other))
    .map(({ id }) => plans.get(id))
    .filter(isActive);
  const hasNewer = previous.some(({ since }) => since > newPlan.since);
  if (hasNewer || wasReplaced(call.world, newPlan)) return;
  for (const one of previous) one.status = 'EXPIRED';
  plans.set(plan.id, newPlan);
}

interface PlanChange {
  status: AccountPlan['status'] | 'INACTIVE';
  provider?: Provider;
}

/** Sets the status of an account's plan, whatever it was before. INACTIVE removes the plan. */
export function changePlanStatus(call: Caller, plan: Plan, { status, provider }: PlanChange) {
  const plans = accountPlansOf(call);
  plans.delete(plan.id);
  const since = call.world.clock.now();
  if (status === 'EXPIRED') plans.set(plan.id, { status, provider, since });
  else if (status !== 'INACTIVE') grantPlan(call, plan, { status, provider, since });
}
