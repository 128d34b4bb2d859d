import { useEffect, useState } from 'react';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { useStore } from '../../lib/store/useStore';
import { IAPManager } from '../../libraries/IAPManager/IAPManager';

const load = () => void IAPManager.fetchLicences();

/** Nobody buys what has neither a name nor a word about it. */
const isDescribed = ({ licence }: LicenceEntry) => Boolean(licence.name || licence.description);

/** All plans. Each page of them asks anew; what is known already is there meanwhile. */
export function usePlans() {
  const { licences, isFetching, isFetchingStoreProducts, isStoreAway, error } = useStore(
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
    hasFailed: Boolean(error) && !isStoreAway,
    load,
  };
}
