import { useCallback, useState } from 'react';
import { useLatest } from '../focus/useLatest';
import { useRetry } from './useRetry';

interface Loading {
  /** Whether the latest request has failed. */
  hasFailed: boolean;
  isFetching: boolean;
  /** Whether the service has answered that the content doesn't exist. */
  isGone?: boolean;
  /**
   * Whether some content is displayed already, for example from an earlier request. If so, only a
   * failed request leads to an error, not a slow one.
   */
  hasContent?: boolean;
}

/**
 * Retries failed requests, and returns whether to display an error: after a failure, or if loading
 * takes too long. The error stays visible during the retries, so that its button keeps the focus.
 */
export function useLoadError(
  { hasFailed, isFetching, isGone, hasContent }: Loading,
  load: () => void,
) {
  const [isShown, setShown] = useState(false);
  const isMissing = !isGone && (hasFailed || isShown || (isFetching && !hasContent));
  const [isErrorDue, restartDelay] = useRetry({ isMissing, isFetching }, load);
  const hasError = isFetching ? isShown || isErrorDue : hasFailed;
  if (hasError !== isShown) setShown(hasError);

  const latest = useLatest(load);
  const hideError = useCallback(() => {
    setShown(false);
    restartDelay();
  }, [restartDelay]);
  const retry = useCallback(() => {
    hideError();
    latest.current();
  }, [hideError, latest]);
  return {
    hasError,
    /** Hides the error until the pending request fails or takes too long. */
    hideError,
    /** Hides the error and loads the content again. Call this when the viewer presses "Try again". */
    retry,
  };
}
