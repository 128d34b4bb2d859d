import { useCallback, useEffect, useRef, useState } from 'react';
import { useRetry } from '../../components/useRetry';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import type { WithCallback } from '../../lib/store/core/actions';
import { isNotFound } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { getGrantedPlanIds } from '../../lib/store/purchase/grantedPlans';
import type { AppState } from '../../lib/store/slices';
import { useStore } from '../../lib/store/useStore';
import { ViewActions } from '../../lib/store/view/actions';
import { ViewSelectors } from '../../lib/store/view/selectors';
import { waitForLastHeartbeat } from '../Video/player/useHeartbeat';
import { ComposedPageType, type ComposedPageValue } from './ComposedPageContext';

/**
 * Returns the ids of the viewer's plans as a single text, which changes when the viewer gets or loses a
 * plan.
 */
const getPlanIds = ({ purchase }: AppState) => getGrantedPlanIds(purchase.licences).join();

/**
 * Returns the service's description of a page, and requests it again each time that the page becomes
 * the current screen.
 */
export function useView({ id, type }: Pick<ComposedPageValue, 'id' | 'type'>) {
  const view = useStore((state) => ViewSelectors.getViewByTypeAndId(state, String(id), type));
  // Treat the cached page as outdated until it has been loaded again. Its button might play an episode
  // that the viewer has finished.
  const [isOutdated, setOutdated] = useState(id !== null);
  const [isFetching, setFetching] = useState(true);
  const [isUnavailable, setUnavailable] = useState(id === null);
  // Hide the cached page of a film until it has been loaded again. This page is mounted again when the
  // player closes, and its buttons may have changed meanwhile. Other pages stay mounted below the
  // player.
  const [isHidden, setHidden] = useState(type === ComposedPageType.VOD);
  const latestRequest = useRef(0);

  const requestView = useCallback(async () => {
    if (id === null) return;
    const request = ++latestRequest.current;
    setFetching(true);
    await waitForLastHeartbeat();
    const callback: WithCallback['callback'] = (isDone, failure = {}) => {
      if (request !== latestRequest.current) return;
      setFetching(false);
      setOutdated(!isDone && !isNotFound(failure));
      setUnavailable(isNotFound(failure));
    };
    getStore()?.dispatch(ViewActions.fetch({ id: String(id), type, callback }));
  }, [id, type]);
  const [isErrorDue, restartDelay] = useRetry({ isMissing: isOutdated, isFetching }, requestView);
  const load = useCallback(() => {
    if (id === null) return;
    setUnavailable(false);
    restartDelay();
    setOutdated(true);
    void requestView();
  }, [id, requestView, restartDelay]);

  const isCurrentScreen = useIsScreenFocused();
  const plans = useStore(getPlanIds);
  // biome-ignore lint/correctness/useExhaustiveDependencies: reload the page when the plans change, because one may include its title
  useEffect(() => {
    if (isCurrentScreen) load();
  }, [isCurrentScreen, load, plans]);

  const hasFailed = isUnavailable || isErrorDue;
  // If the page can't be loaded, let its buttons use the cached page instead of waiting for a new one.
  const isPending = isOutdated && !hasFailed;
  if (isHidden && !isPending) setHidden(false);
  return { view: isHidden ? undefined : view, isOutdated: isPending, hasFailed, load };
}
