import { showFailure } from '../../alerts/showFailure';
import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { VideoEvents } from '../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../foundation/analytics/removeProtectedData';
import { ContentActions } from '../../lib/store/content/actions';
import { isContentVod } from '../../lib/store/content/predicates';
import { EContentType } from '../../lib/store/content/vocabulary';
import { getStore } from '../../lib/store/core/holder';
import type { SessionVideo } from '../../lib/store/video/model';

/**
 * Removes the streams and their URLs from a video. The URLs must not reach analytics, because they
 * would let anyone play the video.
 */
function itemOf(video: SessionVideo) {
  const { dash, hls, hlsWidevine, smoothStreaming, playerUrlCallback, ...others } = video;
  const { ads, adsConfiguration, annotations, thumbnailsPreview, ...item } = others;
  return item;
}

/**
 * Returns a function that adds a title to the viewer's favourites, or removes it. For live videos, the
 * function adds or removes the channel instead.
 */
export function useFavourite(video: SessionVideo = {}) {
  const track = useTrack();
  return () => {
    const { id, favourite, favouriteChannel, programmingInfo } = video;
    if (id !== undefined && isContentVod(video)) {
      const event = favourite ? VideoEvents.FAVORITES_REMOVE : VideoEvents.FAVORITES_ADD;
      track(event, removeProtectedData(itemOf(video)));
      getStore()?.dispatch(
        ContentActions.favouriteContentRequest({
          ...{ id, type: EContentType.VOD },
          favourite: !favourite,
          onFailure: showFailure,
        }),
      );
    } else if (programmingInfo?.channelId) {
      getStore()?.dispatch(
        ContentActions.favouriteEPGChannelRequest({
          channelIds: [programmingInfo.channelId],
          shouldFavourite: !favouriteChannel,
        }),
      );
    }
  };
}
