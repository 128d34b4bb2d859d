import type { Plan } from '../catalogue/plans';
import type { Claims } from '../core/tokens';
import { keptForWorld, type World } from '../core/world';
import { allPlans } from '../records/licences';
import { salesOf } from '../store/sales';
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

export const statuses = ['ACTIVE', 'TRIAL_ACTIVE', 'EXPIRED'] as const;

/** A plan that an account has, or had. */
export interface HeldPlan {
  status: (typeof statuses)[number];
  /** Nobody pays for what a university gives. */
  provider?: Provider;
  since: number;
  /** Of the sale in the store of a set. */
  transactionId?: string;
}

interface Asking {
  world: World;
  viewer: Pick<Claims, 'sub'>;
}

const fromWebsite = ({ planIds = [], createdAt }: Household) =>
  new Map<number, HeldPlan>(
    planIds.map((id) => [id, { status: 'ACTIVE', provider: 'STRIPE', since: createdAt }]),
  );

const heldByAccount = keptForWorld(
  () =>
    new Map(
      Object.values(firstHouseholds()).map((household) => [household.id, fromWebsite(household)]),
    ),
);

/** A store ends a subscription when another one takes its place. */
const hasEnded = (world: World, { transactionId }: HeldPlan) =>
  transactionId !== undefined &&
  [...salesOf({ world }).values()].some(
    ({ replaces, isPending }) => replaces === transactionId && !isPending,
  );

/** The plans that an account has or had, by their ids. */
export const heldPlansOf = ({ world, viewer }: Asking): ReadonlyMap<number, HeldPlan> =>
  new Map(
    [...(heldByAccount({ world }).get(viewer.sub) ?? [])].map(([id, held]) => [
      id,
      hasEnded(world, held) ? { ...held, status: 'EXPIRED' } : held,
    ]),
  );

export const isRunning = (held?: HeldPlan) => held !== undefined && held.status !== 'EXPIRED';

/** The plans whose titles an account may watch, by their ids. */
export function licencesOf(asking: Asking): ReadonlySet<number> {
  const held = heldPlansOf(asking);
  const running = allPlans.filter(({ id }) => isRunning(held.get(id)));
  return new Set(running.flatMap(({ id, includes = [] }) => [id, ...includes]));
}

const NO_FAMILY = -1;

const isSameFamily = (one: Plan, other: Plan) =>
  one !== other && one.family !== NO_FAMILY && one.family === other.family;

/** Gives a plan to an account, in place of what it has of the same family. */
export function givePlan({ world, viewer }: Asking, plan: Plan, given: HeldPlan) {
  const held = new Map(heldPlansOf({ world, viewer }));
  const relatives = allPlans.filter((other) => isSameFamily(plan, other));
  for (const { id } of isRunning(given) ? relatives : []) {
    const relative = held.get(id);
    if (relative) held.set(id, { ...relative, status: 'EXPIRED' });
  }
  heldByAccount({ world }).set(viewer.sub, held.set(plan.id, given));
}

/** As if the account had never had it. */
export function takePlan({ world, viewer }: Asking, { id }: Plan) {
  heldByAccount({ world }).get(viewer.sub)?.delete(id);
}
