import { $realm } from '../../../foundation/realm/service';
import { AvailabilityState } from '../../../foundation/realm/vocabulary';
import type { ContentItem, Id } from '../../../lib/store/content/model';
import { isContentEPGLive, isContentLive } from '../../../lib/store/content/predicates';
import { isAndroid } from '../../../platform/detection';
import type { NativeDrmConfig, NativeVideoSource } from '../../../platform/player/contract';
import { $authentication } from '../../../session/authentication';
import { getNowPlayingData, type PlayedVideo } from '../player/nowPlaying';
import type { PlayerSource } from './PlayerSource';
import { getLimitedSeekableRange } from './seekableRange';
import { transformAdUnits, transformSourceUrl } from './serverSideAds';
import { getTracksPolicy, getWatermarkData } from './streamRules';
import {
  getPreferredAudioTracks,
  getPreferredTextTrack,
  getSubtitleData,
  type TrackPreferences,
} from './subtitleTracks';
import { getVideoAnalytics } from './videoAnalytics';

interface SourceRequest extends PlayedVideo {
  source: PlayerSource;
  /** The sources to try if `source` fails. */
  alternatives: PlayerSource[];
  /** The channel that the viewer selected in the programme guide, if any. */
  channel?: ContentItem;
  playlistId?: Id;
  seriesId?: Id;
  /** Whether a channel starts at the beginning of its current programme. */
  seek: boolean;
  userPreferences?: TrackPreferences;
  viewerId?: string;
  /** Whether the viewer allows analytics. */
  hasConsent?: boolean;
  /** Identifies the playback in analytics. */
  correlationId: string;
}

const textOf = (value?: Id) => (value ? String(value) : undefined);

const getExtension = ({ url }: PlayerSource) =>
  url.match(/\.(mpd|m3u8)/)?.[1] as NativeVideoSource['type'];

function getDrmData({ data, source }: SourceRequest): NativeDrmConfig | undefined {
  const { url, drm, ads } = source;
  return (
    drm && {
      id: String(data.id ?? ''),
      contentUrl: transformSourceUrl(url, ads, data.adsConfiguration?.adUnits),
      drmScheme: 'widevine',
      licensingServerUrl: drm.url,
      croToken: isAndroid ? `Bearer ${drm.jwtToken}` : drm.jwtToken,
    }
  );
}

/** Returns the video, its stream and the viewer's preferences in the format of the device's player. */
export function getVideoSource(request: SourceRequest): NativeVideoSource {
  const { data, source, channel, playlistId, seriesId, userPreferences } = request;
  const { settings } = $realm.data;
  const adUnits = data.adsConfiguration?.adUnits;
  const ads = source.ads ?? data.ads;
  const serverSideUnits = transformAdUnits(adUnits, ads?.provider);
  const subtitles = getSubtitleData(source.subtitles);
  return {
    uri: transformSourceUrl(source.url, ads, adUnits),
    type: getExtension(source),
    contentType: source.contentType,
    alternatives: request.alternatives.map(({ url }) => url),
    drm: getDrmData(request),
    ima: source.ima,
    ads: serverSideUnits && { adUnits: serverSideUnits },
    id: String(data.id ?? ''),
    duration: textOf(data.duration),
    playlistId: textOf(playlistId),
    seriesId: textOf(seriesId),
    channelId: textOf(channel?.channelId),
    channelName: isContentEPGLive(data) ? data.title : undefined,
    subtitles,
    selectedSubtitleTrack: getPreferredTextTrack(subtitles ?? [], userPreferences),
    preferredAudioTracks: getPreferredAudioTracks(userPreferences),
    tracksPolicy: getTracksPolicy(settings.audioSubtitleLanguages),
    // Let the device save the subtitles that a guest selects, if the tenant allows this. For signed-in
    // viewers, the account stores the selection.
    shouldSaveSubtitleSelection:
      settings.persistClosedCaptions === AvailabilityState.ENABLED && !$authentication.isLoggedIn,
    limitedSeekableRange: getLimitedSeekableRange(request),
    nowPlaying: getNowPlayingData(request),
    thumbnailsPreview: data.thumbnailsPreview,
    aps: { testMode: settings.apsTestMode === AvailabilityState.ENABLED },
    config: { muxData: getVideoAnalytics(request) },
    metadata: getWatermarkData({ watermark: data.watermark, isLive: isContentLive(data) }),
  };
}
