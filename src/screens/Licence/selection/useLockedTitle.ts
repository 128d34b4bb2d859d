import { useEffect, useState } from 'react';
import { ContentActions } from '../../../lib/store/content/actions';
import type { ContentItem, Id } from '../../../lib/store/content/model';
import { getContentType } from '../../../lib/store/content/predicates';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { getState, getStore } from '../../../lib/store/core/holder';
import { SeasonSelectors } from '../../../lib/store/season/selectors';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { isRestricted, isUnlockable, licenceIdsOf } from '../../../views/Video/access';

export interface LockedTitleProps {
  /** Id of the locked video or event. Undefined if a season is locked. */
  id?: Id;
  type?: string;
  seasonId?: Id;
  /** Ids of the plans that unlock the title. By default, they are read from the title's data. */
  licenceIds?: Id[];
}

function selectTitle(
  state: AppState,
  { id, type, seasonId }: LockedTitleProps,
): Partial<ContentItem> | undefined {
  if (id !== undefined) return ContentSelectors.getContent(state, id, getContentType(type));
  const season = seasonId && SeasonSelectors.getSeasonById(state, seasonId);
  // Prefer the name of the series: the season's own name may only be "Season 1".
  return season
    ? { title: season.series?.title ?? season.title, thumbnailUrl: season.thumbnailUrl }
    : undefined;
}

/** Loads the title that the viewer wants to watch, and determines which plans unlock it. */
export function useLockedTitle(props: LockedTitleProps) {
  const { id, type, licenceIds } = props;
  const title = useStore((state) => selectTitle(state, props));
  const [isLoaded, setLoaded] = useState<boolean>();
  const [isUnlockedByService, setUnlockedByService] = useState(false);
  /** Updates the title while the page stays as it is. */
  function refresh() {
    if (id === undefined) return;
    // Load the title even if it is cached: the viewer's access to it may have changed since then.
    const callback = (isDone: boolean) => {
      setLoaded(isDone);
      setUnlockedByService(isDone && !isRestricted(selectTitle(getState(), props) ?? {}));
    };
    const request = { id, type: getContentType(type), force: true, callback };
    getStore()?.dispatch(ContentActions.fetchContentByIdRequest(request));
  }
  function load() {
    setLoaded(undefined);
    refresh();
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: load once per visit
  useEffect(load, []);
  // Read the plans from the title if none were passed: some lists of the service contain titles without
  // their plans.
  const ids = licenceIds?.length ? licenceIds : licenceIdsOf(title ?? {});
  const hasFailed = isLoaded === false;
  const loadedTitle = id !== undefined && isLoaded ? title : undefined;
  const isLocked = loadedTitle !== undefined && isRestricted(loadedTitle);
  return {
    title,
    ids,
    /** Ids of all plans that unlock the title, also if only some of them were passed. */
    titlePlanIds: [...ids, ...licenceIdsOf(title ?? {})],
    /** Whether the viewer can watch the title now, for example because a plan has become active. */
    isUnlocked: loadedTitle !== undefined && !isLocked,
    /**
     * Whether the latest response contained the title as unlocked. The store also unlocks a title as soon as
     * one of its plans is active, but the service may refuse to play it for some more seconds.
     */
    isUnlockedByService,
    /** Whether the title is locked and no plan unlocks it. */
    isUnavailable: isLocked && (ids.length === 0 || !isUnlockable(loadedTitle)),
    isLoading: id !== undefined && isLoaded === undefined,
    hasFailed,
    load,
    refresh,
  };
}
