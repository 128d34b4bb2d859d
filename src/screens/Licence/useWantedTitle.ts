import { useEffect, useState } from 'react';
import { ContentActions } from '../../lib/store/content/actions';
import type { Id } from '../../lib/store/content/model';
import { getContentType } from '../../lib/store/content/predicates';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { getStore } from '../../lib/store/core/holder';
import { useStore } from '../../lib/store/useStore';
import { licenceIdsOf } from '../../views/Video/access';

export interface Wanted {
  /** What the viewer wants to watch; nothing where a whole season or playlist is opened. */
  id?: Id;
  type?: string;
  /** The plans that open it. Otherwise the title itself says which. */
  licenceIds?: Id[];
}

/** The title that the viewer has asked for, and which plans open it. */
export function useWantedTitle({ id, type, licenceIds }: Wanted) {
  const kind = getContentType(type);
  const title = useStore((state) =>
    id === undefined ? undefined : ContentSelectors.getContent(state, id, kind),
  );
  const [hasFailed, setFailed] = useState(false);
  function load() {
    if (id === undefined) return;
    setFailed(false);
    const callback = (isDone: boolean) => setFailed(!isDone);
    getStore()?.dispatch(ContentActions.fetchContentByIdRequest({ id, type: kind, callback }));
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each visit
  useEffect(load, []);
  const ids = licenceIds ?? (title && licenceIdsOf(title));
  const isLoading = id !== undefined && !ids && !hasFailed;
  return { title, ids: ids ?? [], isLoading, hasFailed, load };
}
