import { useEffect, useState } from 'react';
import { useLoadError } from '../../components/useLoadError';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { useStore } from '../../lib/store/useStore';
import { IAPManager } from '../../libraries/IAPManager/IAPManager';
import type { PlanObstacle } from './planObstacle';

const load = () => void IAPManager.fetchLicences();

/** Nobody buys what has neither a name nor a word about it. */
const isDescribed = ({ licence }: LicenceEntry) => Boolean(licence.name || licence.description);

/**
 * Keeps the error in place of the plans while they are loaded again without a press on "Try again".
 */
export function useRetriedPlans(obstacle: PlanObstacle | undefined, load: () => void) {
  const { hasError, retry } = useLoadError(
    { hasFailed: obstacle === 'failed', isFetching: obstacle === 'loading' },
    load,
  );
  return { obstacle: hasError ? 'failed' : obstacle, load: retry } as const;
}

/** All plans. Each page of them asks anew; what is known already is there meanwhile. */
export function usePlans() {
  const { licences, isFetching, isFetchingStoreProducts, isStoreUnavailable, error } = useStore(
    ({ purchase }) => purchase,
  );
  // What failed before the page was opened does not count.
  const [isAsked, setAsked] = useState(false);
  useEffect(() => {
    load();
    setAsked(true);
  }, []);
  return {
    all: licences.filter(isDescribed),
    isLoading: !isAsked || isFetching,
    isFetchingStore: isFetchingStoreProducts,
    // The plans are known without their prices.
    hasFailed: Boolean(error) && !isStoreUnavailable,
    load,
  };
}
