import { useCallback, useEffect, useRef, useState } from 'react';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { getStore } from '../../lib/store/core/holder';
import { heldPlansIn } from '../../lib/store/purchase/heldPlans';
import type { AppState } from '../../lib/store/slices';
import { useStore } from '../../lib/store/useStore';
import { ViewActions } from '../../lib/store/view/actions';
import { ViewSelectors } from '../../lib/store/view/selectors';
import { progressIsKnown } from '../Video/player/useHeartbeat';
import { ComposedPageType, type ComposedPageValue } from './ComposedPageContext';

/** Changes with the plans that the viewer has. */
const plansOf = ({ purchase }: AppState) => heldPlansIn(purchase.licences).join();

/** How the platform describes a page. It is asked again whenever the viewer comes to the page. */
export function useView({ id, type }: Pick<ComposedPageValue, 'id' | 'type'>) {
  const view = useStore((state) => ViewSelectors.getViewByTypeAndId(state, String(id), type));
  // What is held may be older than what the viewer has seen since: its button would begin anew, or
  // with another episode.
  const [isOutdated, setOutdated] = useState(true);
  // The page of a film comes anew after the player. The others lie below it, and would lose the focus.
  const [isHidden, setHidden] = useState(type === ComposedPageType.VOD);
  const [hasFailed, setHasFailed] = useState(id === null);
  const loads = useRef(0);
  const load = useCallback(async () => {
    if (id === null) return;
    const turn = ++loads.current;
    setHasFailed(false);
    setOutdated(true);
    await progressIsKnown();
    const ask = (callback: (isDone: boolean) => void) =>
      getStore()?.dispatch(ViewActions.fetch({ id: String(id), type, callback }));
    const settle = (isDone: boolean) => {
      if (turn !== loads.current) return;
      setHasFailed(!isDone);
      setOutdated(false);
      setHidden(false);
    };
    // One request may fail.
    ask((isDone) => (isDone ? settle(true) : ask(settle)));
  }, [id, type]);

  const isInFront = useIsScreenFocused();
  const plans = useStore(plansOf);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new plan may open the title of the page
  useEffect(() => {
    if (isInFront) load();
  }, [isInFront, load, plans]);
  return { view: isHidden ? undefined : view, isOutdated, hasFailed, load };
}
