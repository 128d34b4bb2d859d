import { useEffect, useState } from 'react';
import { useLoadError } from '../../components/useLoadError';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { useStore } from '../../lib/store/useStore';
import { IAPManager } from '../../libraries/IAPManager/IAPManager';
import type { PlanObstacle } from './planObstacle';

const load = () => void IAPManager.fetchLicences();

/** Whether there is a text to display for the plan. Plans without one are hidden. */
const isDescribed = ({ licence }: LicenceEntry) => Boolean(licence.name || licence.description);

/** Retries failed requests for plans automatically. The error stays visible during these retries. */
export function useRetriedPlans(obstacle: PlanObstacle | undefined, load: () => void) {
  const { hasError, retry } = useLoadError(
    { hasFailed: obstacle === 'failed', isFetching: obstacle === 'loading' },
    load,
  );
  return { obstacle: hasError ? 'failed' : obstacle, load: retry } as const;
}

/**
 * Returns the plans in the Redux store that have a text to display. Reloads them when the page is
 * opened, but not when the viewer returns to it from another screen.
 */
export function usePlans() {
  const { licences, isFetching, isFetchingStoreProducts, isStoreUnavailable, error } = useStore(
    ({ purchase }) => purchase,
  );
  // Treat the plans as loading until this page has requested them: before that, the store may contain
  // the error of an earlier request.
  const [hasRequested, setRequested] = useState(false);
  useEffect(() => {
    load();
    setRequested(true);
  }, []);
  return {
    all: licences.filter(isDescribed),
    isLoading: !hasRequested || isFetching,
    isFetchingStore: isFetchingStoreProducts,
    // Ignore errors of the billing store: the plans can be displayed without their prices.
    hasFailed: Boolean(error) && !isStoreUnavailable,
    load,
  };
}
