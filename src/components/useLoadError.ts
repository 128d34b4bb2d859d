import { useCallback, useState } from 'react';
import { useLatest } from '../focus/useLatest';
import { useRetry } from './useRetry';

interface Loading {
  /** Whether the last request failed. */
  hasFailed: boolean;
  isFetching: boolean;
  /** Whether the service said that the content doesn't exist. */
  isGone?: boolean;
  /** Whether there is other content to look at meanwhile. */
  hasContent?: boolean;
}

/**
 * Decides when a screen shows an error with "Try again", and retries by itself. The error stays during these
 * retries, so that the button keeps the focus. Only when the viewer presses it, the screen shows that it
 * loads.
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
    /** Hides the error while a pending request runs. */
    hideError,
    /** Called when the viewer presses "Try again". */
    retry,
  };
}
