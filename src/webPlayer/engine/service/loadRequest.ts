import { removeProtectedData } from '../../../foundation/analytics/removeProtectedData';
import { isPlaystation4 } from '../../../foundation/identity';
import { getLanguageName } from '../../../localisation/locales';
import { AutoplayOptions, InterceptorTypes, TextTrackKinds } from '../core/constants';
import type { Player } from '../core/Player';
import type { LoadRequest, Source } from '../core/types';
import type { VideoToPlay } from './types';

export const isLive = (type: string) => type === 'LIVE';

/** Returns the data for the analytics service, which measures the quality of playback. */
const createAnalyticsData = (video: VideoToPlay, user?: string) =>
  removeProtectedData({
    video_id: String(video.id),
    video_title: video.title,
    video_stream_type: isLive(video.type) ? 'live' : 'on-demand',
    viewer_user_id: user,
    sub_property_id: video.realm,
    custom_1: video.correlationId,
    experiment_name: 'rnx',
  });

function getStartPosition({ startFrom }: VideoToPlay, player: Player) {
  // Ignore the start position on PlayStation 4, whose browser doesn't reliably start at a given
  // position. Films start at their beginning, and live streams at the live edge.
  if (isPlaystation4) return undefined;
  if (typeof startFrom !== 'number') return startFrom ?? undefined;
  const { interceptors } = player.getServices();
  return interceptors.runInterceptors(InterceptorTypes.CONTENT_TIME_TO_STREAM_TIME, startFrom);
}

function getSeekableRangeLimits(video: VideoToPlay, player: Player) {
  const { startOfProgramme: start, endOfProgramme: end, stopAtEnd } = video;
  const isLimited = player.getPluginByName('lsr') && (start || end);
  return isLimited ? { start, end, stopAtEnd } : undefined;
}

/** Converts the client's description of a video to a load request of the web player. */
export function loadRequestFor(
  video: VideoToPlay,
  source: Source,
  player: Player,
  user?: string,
): LoadRequest {
  const { logoOptions, subtitles = [] } = video;
  return {
    autoplay: AutoplayOptions.YES,
    source,
    textTracks: subtitles.map(({ lang, url }) => ({
      label: getLanguageName(lang),
      lang,
      src: url,
      kind: TextTrackKinds.SUBTITLES,
    })),
    customData: {
      mux: { data: createAnalyticsData(video, user) },
      seekableRangeLimits: getSeekableRangeLimits(video, player),
    },
    startFrom: getStartPosition(video, player),
    metadata: logoOptions && { logo: logoOptions },
  };
}
