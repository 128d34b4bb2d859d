import { useEffect, useRef } from 'react';
import { isActivating } from '../lib/store/licence/planRules';
import type { AppState } from '../lib/store/slices';
import { useStore } from '../lib/store/useStore';

/** Time in milliseconds between a response with the plans and the next request for them. */
const CHECK_DELAY_MS = 5000;
/** Number of requests with this delay. After them, the purchase was more than a minute ago. */
const QUICK_CHECKS = 12;
/**
 * Delay of all further requests, in milliseconds. They are only sent while requests fail: the next response
 * shows that the purchase isn't new any more.
 */
const LATE_CHECK_DELAY_MS = 30_000;

/**
 * Whether to request the plans again, because one that the viewer has just bought isn't active yet. False
 * while the plans are being loaded, because a new request would replace a slow one, and during a purchase,
 * which compares the plans before and after it.
 */
const isCheckDue = ({ purchase }: AppState) =>
  purchase.licences.some(isActivating) &&
  !purchase.isFetching &&
  !purchase.isFetchingStoreProducts &&
  !purchase.isPurchasing;

/**
 * Loads the plans until the one that the viewer has just bought is active. This unlocks its titles without a
 * key press. Renders nothing, so that the client isn't rendered again for each check.
 */
export function ActivationChecks() {
  const isDue = useStore(isCheckDue);
  const hasNewPlan = useStore(({ purchase }) => purchase.licences.some(isActivating));
  const checks = useRef(0);
  useEffect(() => {
    if (!hasNewPlan) checks.current = 0;
  }, [hasNewPlan]);
  useEffect(() => {
    if (!isDue) return undefined;
    const delay = checks.current < QUICK_CHECKS ? CHECK_DELAY_MS : LATE_CHECK_DELAY_MS;
    const timer = setTimeout(async () => {
      checks.current += 1;
      const { IAPManager } = await import('../libraries/IAPManager/IAPManager');
      IAPManager.fetchLicences();
    }, delay);
    return () => clearTimeout(timer);
  }, [isDue]);
  return null;
}
