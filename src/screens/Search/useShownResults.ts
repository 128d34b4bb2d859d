import { useEffect, useState } from 'react';
import { useStore } from '../../lib/store/useStore';
import { getResults } from './searchRows';

/** Milliseconds for which rows stay that are about to be replaced: most answers are there before. */
const PATIENCE = 400;

/** What stands below the field. A sign that it loads only comes when that takes long. */
export function useShownResults() {
  const results = useStore(getResults);
  const [shown, setShown] = useState(results);
  const isLoading = results.notice === 'loading';
  if (!isLoading && shown !== results) setShown(results);
  useEffect(() => {
    if (!isLoading) return;
    const timer = setTimeout(() => setShown(results), PATIENCE);
    return () => clearTimeout(timer);
  }, [isLoading, results]);
  return shown;
}
