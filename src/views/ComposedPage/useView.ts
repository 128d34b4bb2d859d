import { useCallback, useEffect, useState } from 'react';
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
  // That of a film may have been drawn before the viewer saw half of it: its button would begin anew.
  const [isOutdated, setOutdated] = useState(type === ComposedPageType.VOD);
  const [hasFailed, setHasFailed] = useState(id === null);
  const load = useCallback(async () => {
    if (id === null) return;
    setHasFailed(false);
    if (type === ComposedPageType.VOD) await progressIsKnown();
    const ask = (callback: (isDone: boolean) => void) =>
      getStore()?.dispatch(ViewActions.fetch({ id: String(id), type, callback }));
    const settle = (isDone: boolean) => {
      setHasFailed(!isDone);
      setOutdated(false);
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
  return { view: isOutdated ? undefined : view, hasFailed, load };
}
