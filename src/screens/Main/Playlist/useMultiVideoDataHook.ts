import { useEffect, useMemo } from 'react';
import { weakMapMemoize } from 'reselect';
import { useTrack } from '../../../foundation/analytics/AnalyticsContext';
import { PlaylistEvents } from '../../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../../foundation/analytics/removeProtectedData';
import { ContentActions } from '../../../lib/store/content/actions';
import { transformBucketToVideoInfo } from '../../../lib/store/content/cardViews';
import { sectionInitialState } from '../../../lib/store/content/initialState';
import type { ContentItem, HeroItem, Id } from '../../../lib/store/content/model';
import { isContentVod } from '../../../lib/store/content/predicates';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { ContentSection, HeroDisplayMode } from '../../../lib/store/content/vocabulary';
import { getState, getStore } from '../../../lib/store/core/holder';
import { useStore } from '../../../lib/store/useStore';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { playlistPage, playlistRequest } from '../../../views/Video/openItem';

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

const fetchPlaylist = (id: Id) =>
  getStore()?.dispatch(ContentActions.fetchContentRequest(playlistRequest(id, playlistPage())));

/** Who presses a playlist has asked for it already, but there are other ways to its page. */
function fetchMissing(id: Id) {
  const section = ContentSelectors.getSection(getState(), ContentSection.PLAYLIST);
  const isOnItsWay = section.isFetching && section !== sectionInitialState;
  const isThere = ContentSelectors.getPlaylistInfoById(getState(), id).data;
  if (!isOnItsWay && !isThere) fetchPlaylist(id);
}

/** What the page of a playlist draws from. */
export function useMultiVideoDataHook(id: Id) {
  const { translate } = useTranslate();
  const track = useTrack();
  const { data, isFetching } = useStore((state) => {
    const info = ContentSelectors.getPlaylistInfoById(state, id);
    if (!info.data) return info;
    // That more videos are on their way changes nothing that is drawn.
    const { isFetchingNext, ...videos } = info.data.videos;
    return { ...info, data: { ...info.data, videos } };
  });
  // Also when the store forgets everything while the page stands, as after a purchase.
  const isUnknown = useStore(
    (state) => ContentSelectors.getSection(state, ContentSection.PLAYLIST) === sectionInitialState,
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is loaded once more when forgotten
  useEffect(() => fetchMissing(id), [id, isUnknown]);

  const vods = data?.videos.vods;
  const videos = useMemo(
    () => (vods ?? []).filter(isContentVod).map((vod) => videoInfoOf(vod)),
    [vods],
  );
  return {
    videos,
    hero: data ? heroOf(data, videos[0], translate(TRANSLATION_LABELS.VIEW_ALL)) : undefined,
    isFetching,
    canPaginate: data?.videos.paging?.moreDataAvailable ?? false,
    retry: () => void fetchPlaylist(id),
    fetchNext() {
      const request = { ...playlistRequest(id, playlistPage()), bucketId: `PLAYLIST.${id}` };
      // It is on its way already for a viewer who moves on among the last cards.
      if (ContentSelectors.getBucketById(getState(), request.bucketId)?.isFetchingNext) return;
      track(PlaylistEvents.LOAD_MORE, removeProtectedData({ playlistId: id, ...request }));
      getStore()?.dispatch(ContentActions.fetchContentNextPageRequest(request));
    },
  };
}
