import type { Plan } from '../catalogue/plans';
import { forViewer, type ViewerCall } from '../core/routes';
import { type AccountPlan, accountPlansOf, isActive } from '../people/accountPlans';
import { isChild } from '../records/access';
import { allPlans, licenceRecordOf } from '../records/licences';

/**
 * Whether a plan is listed for an account. Plans that viewers get elsewhere, for example from a
 * university, are listed only while the account has them.
 */
const isOffered = ({ strategy }: Plan, owned?: AccountPlan) =>
  strategy.type !== 'EXTERNALLY_ACQUIRED' || isActive(owned);

function entryOf(plan: Plan, call: ViewerCall, owned?: AccountPlan) {
  const status = plan.isFree ? 'ACTIVE' : (owned?.status ?? 'INACTIVE');
  return {
    licence: licenceRecordOf(plan, call),
    licenceStatus: { status },
    paymentProviderInfo: isActive(owned) && owned?.provider ? { type: owned.provider } : null,
  };
}

function plansFor(call: ViewerCall) {
  if (isChild(call.viewer)) return [];
  const owned = accountPlansOf(call);
  return allPlans
    .filter((plan) => isOffered(plan, owned.get(plan.id)))
    .map((plan) => entryOf(plan, call, owned.get(plan.id)));
}

export const plansRoutes = [forViewer.get('/api/v2/licence', plansFor)];
