import { useCallback, useEffect, useRef, useState } from 'react';
import { useAskAgain } from '../../components/useAskAgain';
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

/** Returns a text that changes whenever the viewer's plans do. */
const plansOf = ({ purchase }: AppState) => getGrantedPlanIds(purchase.licences).join();

/** Returns the service's description of a page, and requests it again whenever the viewer comes to the page. */
export function useView({ id, type }: Pick<ComposedPageValue, 'id' | 'type'>) {
  const view = useStore((state) => ViewSelectors.getViewByTypeAndId(state, String(id), type));
  // The cached description may be older than the viewer's progress: its button would start at the beginning or
  // with another episode.
  const [isOutdated, setOutdated] = useState(id !== null);
  const [isFetching, setFetching] = useState(true);
  const [isUnavailable, setUnavailable] = useState(id === null);
  // Hide the outdated page of a film after the player. Other pages stay mounted below it, and would lose the focus.
  const [isHidden, setHidden] = useState(type === ComposedPageType.VOD);
  const turn = useRef(0);

  const ask = useCallback(async () => {
    if (id === null) return;
    const own = ++turn.current;
    setFetching(true);
    await waitForLastHeartbeat();
    const callback: WithCallback['callback'] = (isDone, failure = {}) => {
      if (own !== turn.current) return;
      setFetching(false);
      setOutdated(!isDone && !isNotFound(failure));
      setUnavailable(isNotFound(failure));
    };
    getStore()?.dispatch(ViewActions.fetch({ id: String(id), type, callback }));
  }, [id, type]);
  const [isErrorDue, restartDelay] = useAskAgain({ isMissing: isOutdated, isFetching }, ask);
  const load = useCallback(() => {
    if (id === null) return;
    setUnavailable(false);
    restartDelay();
    setOutdated(true);
    void ask();
  }, [id, ask, restartDelay]);

  const isInFront = useIsScreenFocused();
  const plans = useStore(plansOf);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new plan may open the title of the page
  useEffect(() => {
    if (isInFront) load();
  }, [isInFront, load, plans]);

  // After an error is due, the buttons do what the cached description says.
  const hasFailed = isUnavailable || isErrorDue;
  const isAwaited = isOutdated && !hasFailed;
  if (isHidden && !isAwaited) setHidden(false);
  return { view: isHidden ? undefined : view, isOutdated: isAwaited, hasFailed, load };
}
