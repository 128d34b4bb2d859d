import type { Plan } from '../catalogue/plans';
import { forViewer, type ViewerCall } from '../core/routes';
import { type AccountPlan, accountPlansOf, isActive } from '../people/accountPlans';
import { isChild } from '../records/access';
import { allPlans, licenceRecordOf } from '../records/licences';

/**
 * Plans that viewers get elsewhere, for example from a university, are only listed for accounts that
 * have them.
 */
const isOffered = ({ strategy }: Plan, held?: AccountPlan) =>
  strategy.type !== 'EXTERNALLY_ACQUIRED' || isActive(held);

function entryOf(plan: Plan, call: ViewerCall, held?: AccountPlan) {
  const status = plan.isFree ? 'ACTIVE' : (held?.status ?? 'INACTIVE');
  return {
    licence: licenceRecordOf(plan, call),
    licenceStatus: { status },
    paymentProviderInfo: isActive(held) && held?.provider ? { type: held.provider } : null,
  };
}

function plansFor(call: ViewerCall) {
  if (isChild(call.viewer)) return [];
  const held = accountPlansOf(call);
  return allPlans
    .filter((plan) => isOffered(plan, held.get(plan.id)))
    .map((plan) => entryOf(plan, call, held.get(plan.id)));
}

export const plansRoutes = [forViewer.get('/api/v2/licence', plansFor)];
