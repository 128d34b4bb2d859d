import { useEffect, useState } from 'react';
import { useStore } from '../../lib/store/useStore';
import { getResults } from './searchRows';

/**
 * Time for which the previous rows stay visible while new ones load, in milliseconds. Most responses
 * arrive earlier, so that the viewer sees no loading indicator.
 */
const LOADING_DELAY_MS = 400;

/**
 * Returns the rows and the notice to display. When a search begins, the previous rows stay visible for
 * up to `LOADING_DELAY_MS`.
 */
export function useShownResults() {
  const results = useStore(getResults);
  const [visible, setVisible] = useState(results);
  const isLoading = results.notice === 'loading';
  if (!isLoading && visible !== results) setVisible(results);
  useEffect(() => {
    if (!isLoading) return;
    const timer = setTimeout(() => setVisible(results), LOADING_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isLoading, results]);
  return visible;
}
