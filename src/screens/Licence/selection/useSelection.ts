import { useEffect, useEffectEvent, useState } from 'react';
import { useIsScreenVisible } from '../../../components/useIsScreenVisible';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { grantsAccess, isJustBought } from '../../../lib/store/licence/planRules';
import { useStore } from '../../../lib/store/useStore';
import { findAffectedPlans, isManagedElsewhere } from '../licenceRules';
import { getPlanObstacle, type PlanObstacle } from '../planObstacle';
import { usePlans, useRetriedPlans } from '../usePlans';
import { useLeaveWhenUnlocked } from './useLeaveWhenUnlocked';
import { type LockedTitleProps, useLockedTitle } from './useLockedTitle';

/** Time between two requests for a locked title whose plan the viewer has, in milliseconds. */
const REQUEST_INTERVAL_MS = 10_000;

/** Whether the viewer has the plan, or has just bought it. */
const isHeld = (entry: LicenceEntry) => grantsAccess(entry) || isJustBought(entry);

/**
 * Returns a function that tells whether a plan has become active while the screen is open, for example
 * because an earlier payment was confirmed late. For plans that were active or bought before, it returns
 * false: the title is locked in spite of them.
 */
function useNewPlans(all: LicenceEntry[], areLoaded: boolean) {
  const [earlierIds, setEarlierIds] = useState<LicenceEntry['licence']['id'][]>();
  if (areLoaded && !earlierIds) {
    setEarlierIds(all.filter(isHeld).map(({ licence }) => licence.id));
  }
  return (entry: LicenceEntry) =>
    areLoaded && grantsAccess(entry) && earlierIds?.includes(entry.licence.id) === false;
}

/** Returns the plans that unlock a title, or the reason why the viewer can't choose one. */
export function useSelection(props: LockedTitleProps) {
  const { title, ids, titlePlanIds, isUnavailable, ...request } = useLockedTitle(props);
  const { all, isFetchingStore, ...plans } = usePlans();
  const shown = all.filter(({ licence }) => ids.includes(licence.id));
  const areLoaded = !plans.isLoading && !plans.hasFailed;
  const hasPlan = areLoaded && shown.some(grantsAccess);
  const isNewPlan = useNewPlans(all, areLoaded);
  // Only the access to videos and events can be checked, so a season counts as unlocked by any active
  // plan.
  const isSeason = props.id === undefined;
  const hasNewPurchase = shown.some(({ isNewPurchase }) => isNewPurchase);
  const isUnlocked = hasNewPurchase ? request.isUnlockedByService : request.isUnlocked;
  const isLeaving = useLeaveWhenUnlocked(
    isUnlocked || (isSeason ? hasPlan : shown.some(isNewPlan)),
  );

  // Request the title again while the viewer has one of its plans: the service may unlock the title some
  // seconds after the plan. Don't use `hasPlan`, which is false after a cancelled purchase. Pause during a
  // purchase, because the plans of an unlocked title disappear.
  const isBuying = useStore(({ purchase }) => purchase.isPurchasing);
  const isUnlockExpected = useIsScreenVisible() && shown.some(isHeld) && !isLeaving && !isBuying;
  const refreshTitle = useEffectEvent(() => {
    request.refresh();
    // Also request the plans again while the viewer waits for one of them: one minute after its purchase,
    // the others can be bought again. Don't replace a pending request, which may only be slow.
    if (shown.some(isJustBought) && !plans.isLoading && !isFetchingStore) plans.load();
  });
  useEffect(() => {
    if (!isUnlockExpected) return;
    const timer = setInterval(refreshTitle, REQUEST_INTERVAL_MS);
    return () => clearInterval(timer);
  }, [isUnlockExpected]);

  function findObstacle(): PlanObstacle | undefined {
    // If the viewer has a plan already, wait for the title: it may be unlocked by now.
    const needsTitle = ids.length === 0 || hasPlan;
    if (isLeaving || (needsTitle && request.isLoading)) return 'loading';
    if (isUnavailable) return 'unavailable';
    const obstacle = getPlanObstacle({
      shown,
      isLoading: plans.isLoading,
      hasFailed: request.hasFailed || plans.hasFailed,
    });
    if (obstacle) return obstacle;
    return shown.every((entry) => isManagedElsewhere(entry, all)) ? 'boughtElsewhere' : undefined;
  }
  const obstacle = findObstacle();
  // Keep the plans during a purchase, even if the title is unlocked meanwhile and no longer has any: the
  // viewer has to see the result of the purchase.
  const [areShown, setShown] = useState(false);
  if (!isBuying && areShown === Boolean(obstacle)) setShown(!obstacle);
  function loadAll() {
    request.load();
    plans.load();
  }
  return {
    ...useRetriedPlans(isBuying && areShown ? undefined : obstacle, loadAll),
    title,
    shown,
    titlePlanIds,
    isFetchingStore,
    /**
     * The displayed plans and all others of their families. The viewer may have bought one of these
     * elsewhere.
     */
    affectedPlans: findAffectedPlans(shown, all),
  };
}
