import type { Plan } from '../catalogue/plans';
import type { Claims } from '../core/tokens';
import { memoizePerWorld, type World } from '../core/world';
import { allPlans } from '../records/licences';
import { isReplaced } from '../store/sales';
import { firstHouseholds, type Household } from './households';

/** Who collects the money for a plan. */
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

/** A plan that an account has, or had. */
export interface HeldPlan {
  status: 'ACTIVE' | 'TRIAL_ACTIVE' | 'EXPIRED';
  /** Nobody pays for what a university gives. */
  provider?: Provider;
  since: number;
  /** Of the sale in a store. */
  transactionId?: string;
}

interface Caller {
  world: World;
  viewer: Pick<Claims, 'sub'>;
}

const fromWebsite = ({ planIds = [], createdAt }: Household) =>
  new Map<number, HeldPlan>(
    planIds.map((id) => [id, { status: 'ACTIVE', provider: 'STRIPE', since: createdAt }]),
  );

const heldByAccount = memoizePerWorld(
  () => new Map(Object.values(firstHouseholds()).map((one) => [one.id, fromWebsite(one)])),
);

const hasEnded = (world: World, { transactionId }: HeldPlan) =>
  transactionId !== undefined && isReplaced(world, transactionId);

/** The plans that an account has or had, by their ids, as they are now. */
export function heldPlansOf({ world, viewer }: Caller): Map<number, HeldPlan> {
  const accounts = heldByAccount({ world });
  const held = accounts.get(viewer.sub) ?? new Map<number, HeldPlan>();
  accounts.set(viewer.sub, held);
  for (const one of held.values()) if (hasEnded(world, one)) one.status = 'EXPIRED';
  return held;
}

export const isRunning = (held?: HeldPlan): held is HeldPlan =>
  held !== undefined && held.status !== 'EXPIRED';

/** The plans whose titles an account may watch, by their ids. */
export function licencesOf(call: Caller): ReadonlySet<number> {
  const held = heldPlansOf(call);
  const running = allPlans.filter(({ id }) => isRunning(held.get(id)));
  return new Set(running.flatMap(({ id, includes = [] }) => [id, ...includes]));
}

const NO_FAMILY = -1;

const replaces = (plan: Plan, other: Plan) =>
  plan === other || (plan.family !== NO_FAMILY && plan.family === other.family);

/**
 * Gives a plan to an account, in place of what it has of the same family. The one that was bought last
 * counts, whenever its receipt arrives.
 */
export function givePlan(call: Caller, plan: Plan, given: HeldPlan) {
  const held = heldPlansOf(call);
  const before = allPlans
    .filter((other) => replaces(plan, other))
    .map(({ id }) => held.get(id))
    .filter(isRunning);
  if (hasEnded(call.world, given) || before.some(({ since }) => since > given.since)) return;
  for (const one of before) one.status = 'EXPIRED';
  held.set(plan.id, given);
}

/** What an account has of a plan from now on, whatever it had before. */
export function changePlan(
  call: Caller,
  plan: Plan,
  { status, provider }: Pick<HeldPlan, 'provider'> & { status: HeldPlan['status'] | 'INACTIVE' },
) {
  const held = heldPlansOf(call);
  held.delete(plan.id);
  const since = call.world.clock.now();
  if (status === 'EXPIRED') held.set(plan.id, { status, provider, since });
  else if (status !== 'INACTIVE') givePlan(call, plan, { status, provider, since });
}
