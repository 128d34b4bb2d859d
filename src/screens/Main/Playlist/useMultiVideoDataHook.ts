import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { weakMapMemoize } from 'reselect';
import { useLoadError } from '../../../components/useLoadError';
import { useTrack } from '../../../foundation/analytics/AnalyticsContext';
import { PlaylistEvents } from '../../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../../foundation/analytics/removeProtectedData';
import { $realm } from '../../../foundation/realm/service';
import { ContentActions } from '../../../lib/store/content/actions';
import { transformBucketToVideoInfo } from '../../../lib/store/content/cardViews';
import type { ContentItem, HeroItem, Id } from '../../../lib/store/content/model';
import { isContentVod } from '../../../lib/store/content/predicates';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { ContentSection, Endpoints, HeroDisplayMode } from '../../../lib/store/content/vocabulary';
import type { WithCallback } from '../../../lib/store/core/actions';
import { isNotFound } from '../../../lib/store/core/failures';
import { getState, getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';

const { ENABLED } = HeroDisplayMode;
type PlaylistInfo = Omit<
  NonNullable<ReturnType<typeof ContentSelectors.getPlaylistInfoById>['data']>,
  'videos'
>;

/** Returns the playlist as a hero, whose button plays the first video. */
const createHero = (
  playlist: PlaylistInfo,
  first: ContentItem | undefined,
  ctaText: string,
): HeroItem => ({
  heroId: String(playlist.id),
  title: playlist.title,
  description: playlist.description,
  background: playlist.coverUrl ? { imageUrl: playlist.coverUrl, gradientBottom: true } : undefined,
  // Place the texts at the start, because the list of videos covers the other half of the page.
  alignmentHorizontal: 'LEFT',
  textAlignment: 'LEFT',
  primaryButton: first && { link: { event: { ...first, playlistId: playlist.id } }, ctaText },
  heroComponentsDisplay: {
    showPrimaryCta: ENABLED,
    showDescription: ENABLED,
    showTitle: ENABLED,
  },
});

const videoInfoOf = weakMapMemoize(transformBucketToVideoInfo);

const createRequest = (id: Id) => ({
  id,
  endpoint: Endpoints.PLAYLIST,
  section: ContentSection.PLAYLIST,
  sectionProps: {
    resultPerPage: 20,
    displayGeoblocked: $realm.dataRaw.geoBlockedContentDisplayMode,
  },
});

/**
 * Returns the data for the page of a playlist. Loads the playlist when the page is opened, even if it
 * is cached.
 */
export function useMultiVideoDataHook(id: Id) {
  const { translate } = useTranslate();
  const track = useTrack();
  const data = useStore((state) => {
    const { data } = ContentSelectors.getPlaylistInfoById(state, id);
    if (!data) return undefined;
    // Leave out `isFetchingNext`, so that the page isn't rendered again when the next videos are
    // requested.
    const { isFetchingNext, ...videos } = data.videos;
    return { ...data, videos };
  });

  // Whether this playlist is loading. The store has only one loading state for all playlists.
  const [isFetching, setFetching] = useState(true);
  /**
   * Whether to stop retrying, because the service has answered: it has returned the playlist, which may
   * be empty, or reported that the playlist doesn't exist.
   */
  const [isRetryUseless, setRetryUseless] = useState(false);
  function fetchPlaylist() {
    setFetching(true);
    setRetryUseless(false);
    const callback: WithCallback['callback'] = (isDone, failure = {}) => {
      setFetching(false);
      setRetryUseless(isDone || isNotFound(failure));
    };
    getStore()?.dispatch(ContentActions.fetchContentRequest({ ...createRequest(id), callback }));
  }
  const isLoaded = Boolean(data);
  const isRequested = useRef(false);
  const loadIfNeeded = useEffectEvent(() => {
    // Load the playlist when the page opens, and again if it was removed from the store, for example
    // after a purchase.
    if (!isRequested.current || !isLoaded) fetchPlaylist();
    isRequested.current = true;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: run when the store adds or removes the playlist
  useEffect(() => loadIfNeeded(), [isLoaded]);

  const vods = data?.videos.vods;
  const videos = useMemo(
    () => (vods ?? []).filter(isContentVod).map((vod) => videoInfoOf(vod)),
    [vods],
  );
  const hasContent = Boolean(
    data?.title || data?.description || data?.coverUrl || videos.length > 0,
  );
  const { hasError, retry } = useLoadError(
    { hasFailed: !hasContent, isFetching, isGone: isRetryUseless, hasContent },
    fetchPlaylist,
  );
  return {
    videos,
    hero:
      data && hasContent
        ? createHero(data, videos[0], translate(TRANSLATION_LABELS.VIEW_ALL))
        : undefined,
    hasError,
    canPaginate: data?.videos.paging?.moreDataAvailable ?? false,
    retry,
    fetchNext() {
      const request = { ...createRequest(id), bucketId: `PLAYLIST.${id}` };
      // Don't request a page that is pending already: moving the focus among the last cards calls this
      // function each time.
      if (ContentSelectors.getBucketById(getState(), request.bucketId)?.isFetchingNext) return;
      track(PlaylistEvents.LOAD_MORE, removeProtectedData({ playlistId: id, ...request }));
      getStore()?.dispatch(ContentActions.fetchContentNextPageRequest(request));
    },
  };
}
