import { useEffect, useState } from 'react';
import { ContentActions } from '../../../lib/store/content/actions';
import type { ContentItem, Id } from '../../../lib/store/content/model';
import { getContentType } from '../../../lib/store/content/predicates';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { getStore } from '../../../lib/store/core/holder';
import { SeasonSelectors } from '../../../lib/store/season/selectors';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { isRestricted, isUnlockable, licenceIdsOf } from '../../../views/Video/access';

export interface Wanted {
  /** Of a video. */
  id?: Id;
  type?: string;
  /** In its place, where a whole season is opened. */
  seasonId?: Id;
  /** The plans that open it. Otherwise the title itself says which. */
  licenceIds?: Id[];
}

function titleIn(
  state: AppState,
  { id, type, seasonId }: Wanted,
): Partial<ContentItem> | undefined {
  if (id !== undefined) return ContentSelectors.getContent(state, id, getContentType(type));
  const season = seasonId && SeasonSelectors.getSeasonById(state, seasonId);
  // A season may be called no more than "Season 1".
  return season
    ? { title: season.series?.title ?? season.title, thumbnailUrl: season.thumbnailUrl }
    : undefined;
}

/** The title that the viewer has asked for, and which plans open it. */
export function useWantedTitle(wanted: Wanted) {
  const { id, type, licenceIds } = wanted;
  const title = useStore((state) => titleIn(state, wanted));
  const [isKnown, setKnown] = useState<boolean>();
  function load() {
    if (id === undefined) return;
    setKnown(undefined);
    // What is held of it may be older than the end of a plan.
    const request = { id, type: getContentType(type), force: true, callback: setKnown };
    getStore()?.dispatch(ContentActions.fetchContentByIdRequest(request));
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each visit
  useEffect(load, []);
  // Some lists of titles come without their plans.
  const ids = licenceIds?.length ? licenceIds : licenceIdsOf(title ?? {});
  const hasFailed = isKnown === false;
  const known = id !== undefined && isKnown ? title : undefined;
  const isClosed = known !== undefined && isRestricted(known);
  return {
    title,
    ids,
    /** The viewer can watch it by now. */
    isOpen: known !== undefined && !isClosed,
    /** No plan opens it. */
    isUnavailable: isClosed && (ids.length === 0 || !isUnlockable(known)),
    isLoading: id !== undefined && ids.length === 0 && isKnown === undefined,
    hasFailed,
    load,
  };
}
