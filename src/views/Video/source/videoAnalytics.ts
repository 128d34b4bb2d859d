import { services } from '../../../../config/build';
import { PLAYER_NAMES } from '../../../../config/televisions';
import { removeProtectedData } from '../../../foundation/analytics/removeProtectedData';
import {
  appVersionInternalPrefixed,
  environmentDefault,
  PLATFORM,
} from '../../../foundation/identity';
import { $realm } from '../../../foundation/realm/service';
import { EContentType } from '../../../lib/store/content/vocabulary';
import type { SessionVideo } from '../../../lib/store/video/model';
import type { VideoAnalyticsData } from '../../../platform/player/contract';

interface Measured {
  data: SessionVideo;
  viewerId?: string;
  hasConsent?: boolean;
  /** Id of the playback. Heartbeats contain the same id. */
  correlationId: string;
}

/** Returns the data that the player sends to the video analytics service. */
export function getVideoAnalytics(request: Measured): VideoAnalyticsData {
  const { data, viewerId, hasConsent, correlationId } = request;
  const { name, settings } = $realm.data;
  const builtInKeys = services.videoAnalytics;
  const envKey =
    settings.videoAnalyticsKey || builtInKeys[environmentDefault] || builtInKeys.production;
  return removeProtectedData({
    envKey: hasConsent ? envKey : '',
    subPropertyId: name,
    viewerUserId: viewerId,
    videoId: String(data.id ?? ''),
    videoDuration: data.duration,
    videoIsLive: Boolean(data.live),
    videoStreamType: data.type === EContentType.VOD ? 'on-demand' : 'live',
    videoTitle: data.title,
    playerName: PLAYER_NAMES[PLATFORM] ?? '',
    playerVersion: appVersionInternalPrefixed,
    correlationId,
    experimentName: 'rnx',
  });
}
