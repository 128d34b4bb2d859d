import type { Plan } from '../catalogue/plans';
import { type Locale, localeOf } from '../catalogue/texts';
import { type Asking, forViewer } from '../core/routes';
import { type HeldPlan, heldPlansOf, isRunning } from '../people/heldPlans';
import { isChild } from '../records/access';
import { allPlans, licenceRecordOf } from '../records/licences';
import { wordsOf } from '../texts/plans';

/** What comes from elsewhere is shown to those only who have it. */
const isOffered = ({ strategy }: Plan, held?: HeldPlan) =>
  strategy.type !== 'EXTERNALLY_ACQUIRED' || isRunning(held);

function entryOf(plan: Plan, locale: Locale, held?: HeldPlan) {
  const status = plan.isFree ? 'ACTIVE' : (held?.status ?? 'INACTIVE');
  return {
    licence: { ...licenceRecordOf(plan), ...wordsOf(plan, locale) },
    licenceStatus: { status },
    paymentProviderInfo: isRunning(held) && held?.provider ? { type: held.provider } : null,
  };
}

function plansFor(call: Asking) {
  if (isChild(call.viewer)) return [];
  const held = heldPlansOf(call);
  const locale = localeOf(call.headers);
  return allPlans
    .filter((plan) => isOffered(plan, held.get(plan.id)))
    .map((plan) => entryOf(plan, locale, held.get(plan.id)));
}

export const plansRoutes = [forViewer.get('/api/v2/licence', plansFor)];
