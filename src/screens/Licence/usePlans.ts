import { useEffect, useState } from 'react';
import { useStore } from '../../lib/store/useStore';
import { IAPManager } from '../../libraries/IAPManager/IAPManager';

const load = () => void IAPManager.fetchLicences();

/** All plans. Each page of them asks anew; what is known already is there meanwhile. */
export function usePlans() {
  const { licences, isFetching, isFetchingStoreProducts, error } = useStore(
    ({ purchase }) => purchase,
  );
  // What failed before the page was opened does not count.
  const [isAsked, setAsked] = useState(false);
  useEffect(() => {
    load();
    setAsked(true);
  }, []);
  return {
    all: licences,
    isLoading: !isAsked || isFetching,
    isFetchingStore: isFetchingStoreProducts,
    hasFailed: Boolean(error),
    load,
  };
}
