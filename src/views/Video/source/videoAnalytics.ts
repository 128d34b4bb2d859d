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
  /** Id of the playback. Heartbeats contain the same id. */
  correlationId: string;
}

/** Returns the data that the player sends to the video analytics service. */
export function getVideoAnalytics({ data, viewerId, correlationId }: Measured): VideoAnalyticsData {
  const { name, settings } = $realm.data;
  const builtInKeys = services.videoAnalytics;
  return removeProtectedData({
    envKey: settings.videoAnalyticsKey || builtInKeys[environmentDefault] || builtInKeys.production,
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
