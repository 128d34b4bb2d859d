import { useCallback, useEffect, useState } from 'react';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { getStore } from '../../lib/store/core/holder';
import { useStore } from '../../lib/store/useStore';
import { ViewActions } from '../../lib/store/view/actions';
import { ViewSelectors } from '../../lib/store/view/selectors';
import { ComposedPageType, type ComposedPageValue } from './ComposedPageContext';

/** How the platform describes a page. It is asked again whenever the viewer comes to the page. */
export function useView({ id, type }: Pick<ComposedPageValue, 'id' | 'type'>) {
  const view = useStore((state) => ViewSelectors.getViewByTypeAndId(state, String(id), type));
  // That of a film may have been drawn before the viewer saw half of it: its button would begin anew.
  const [isOutdated, setOutdated] = useState(type === ComposedPageType.VOD);
  const [hasFailed, setHasFailed] = useState(id === null);
  const load = useCallback(() => {
    if (id === null) return;
    setHasFailed(false);
    const callback = (isDone: boolean) => {
      setHasFailed(!isDone);
      setOutdated(false);
    };
    getStore()?.dispatch(ViewActions.fetch({ id: String(id), type, callback }));
  }, [id, type]);

  const isInFront = useIsScreenFocused();
  useEffect(() => {
    if (isInFront) load();
  }, [isInFront, load]);
  return { view: isOutdated ? undefined : view, hasFailed, load };
}
