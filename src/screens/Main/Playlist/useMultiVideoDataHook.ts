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

/** The playlist as a hero, whose button begins with the first video. */
const heroOf = (
  playlist: PlaylistInfo,
  first: ContentItem | undefined,
  ctaText: string,
): HeroItem => ({
  heroId: String(playlist.id),
  title: playlist.title,
  description: playlist.description,
  background: playlist.coverUrl ? { imageUrl: playlist.coverUrl, gradientBottom: true } : undefined,
  // Beside the videos, which lie on the rest of the picture.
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

const requestOf = (id: Id) => ({
  id,
  endpoint: Endpoints.PLAYLIST,
  section: ContentSection.PLAYLIST,
  sectionProps: {
    resultPerPage: 20,
    displayGeoblocked: $realm.dataRaw.geoBlockedContentDisplayMode,
  },
});

/** What the page of a playlist draws from. It asks for the newest state with each visit. */
export function useMultiVideoDataHook(id: Id) {
  const { translate } = useTranslate();
  const track = useTrack();
  const data = useStore((state) => {
    const { data } = ContentSelectors.getPlaylistInfoById(state, id);
    if (!data) return undefined;
    // That more videos are on their way changes nothing that is drawn.
    const { isFetchingNext, ...videos } = data.videos;
    return { ...data, videos };
  });

  // Its own: other playlists may still be on their way, and share a section with it.
  const [isFetching, setFetching] = useState(true);
  /** Whether another request is useless: the playlist has no content, or doesn't exist. */
  const [isFinal, setFinal] = useState(false);
  function fetchPlaylist() {
    setFetching(true);
    setFinal(false);
    const callback: WithCallback['callback'] = (isDone, failure = {}) => {
      setFetching(false);
      setFinal(isDone || isNotFound(failure));
    };
    getStore()?.dispatch(ContentActions.fetchContentRequest({ ...requestOf(id), callback }));
  }
  const isHeld = Boolean(data);
  const isAsked = useRef(false);
  const keepUp = useEffectEvent(() => {
    // Also when the store forgets everything while the page stands, as after a purchase.
    if (!isAsked.current || !isHeld) fetchPlaylist();
    isAsked.current = true;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: what is held has come or gone
  useEffect(() => keepUp(), [isHeld]);

  const vods = data?.videos.vods;
  const videos = useMemo(
    () => (vods ?? []).filter(isContentVod).map((vod) => videoInfoOf(vod)),
    [vods],
  );
  const hasContent = Boolean(
    data?.title || data?.description || data?.coverUrl || videos.length > 0,
  );
  const { hasError, retry } = useLoadError(
    { hasFailed: !hasContent, isFetching, isGone: isFinal, hasContent },
    fetchPlaylist,
  );
  return {
    videos,
    hero:
      data && hasContent
        ? heroOf(data, videos[0], translate(TRANSLATION_LABELS.VIEW_ALL))
        : undefined,
    hasError,
    canPaginate: data?.videos.paging?.moreDataAvailable ?? false,
    retry,
    fetchNext() {
      const request = { ...requestOf(id), bucketId: `PLAYLIST.${id}` };
      // It is on its way already for a viewer who moves on among the last cards.
      if (ContentSelectors.getBucketById(getState(), request.bucketId)?.isFetchingNext) return;
      track(PlaylistEvents.LOAD_MORE, removeProtectedData({ playlistId: id, ...request }));
      getStore()?.dispatch(ContentActions.fetchContentNextPageRequest(request));
    },
  };
}
