import { grantsAccess } from '../../../lib/store/licence/planRules';
import { concernedBy, isManagedElsewhere } from '../licenceRules';
import { type PlanObstacle, planObstacle } from '../planObstacle';
import { usePlans, useRetriedPlans } from '../usePlans';
import { useWantedTitle, type Wanted } from './useWantedTitle';
import { useWayOn } from './useWayOn';

/** The plans that open a locked title, or why the viewer can choose none. */
export function useSelection(wanted: Wanted) {
  const { title, ids, isOpen, isUnavailable, ...lookup } = useWantedTitle(wanted);
  const { all, isFetchingStore, ...plans } = usePlans();
  const shown = all.filter(({ licence }) => ids.includes(licence.id));
  const isHeldNow = !plans.isLoading && !plans.hasFailed && shown.some(grantsAccess);
  const isOpened = useWayOn(isOpen || isHeldNow);

  function findObstacle(): PlanObstacle | undefined {
    if (isOpened || lookup.isLoading) return 'loading';
    if (isUnavailable) return 'unavailable';
    const obstacle = planObstacle({
      shown,
      isLoading: plans.isLoading,
      hasFailed: lookup.hasFailed || plans.hasFailed,
    });
    if (obstacle) return obstacle;
    return shown.every((entry) => isManagedElsewhere(entry, all)) ? 'boughtElsewhere' : undefined;
  }
  function loadAll() {
    lookup.load();
    plans.load();
  }
  return {
    ...useRetriedPlans(findObstacle(), loadAll),
    title,
    shown,
    isFetchingStore,
    /** What a purchase would have to do with. */
    concerned: concernedBy(shown, all),
  };
}
