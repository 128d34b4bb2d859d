import { $realm } from '../../../foundation/realm/service';
import { AvailabilityState } from '../../../foundation/realm/vocabulary';
import type { ContentItem, Id } from '../../../lib/store/content/model';
import { isContentEPGLive, isContentLive } from '../../../lib/store/content/predicates';
import { isAndroid } from '../../../platform/detection';
import type { NativeDrmConfig, NativeVideoSource } from '../../../platform/player/contract';
import { $authentication } from '../../../session/authentication';
import { getNowPlayingData, type Played } from '../player/nowPlaying';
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

interface SourceRequest extends Played {
  source: PlayerSource;
  /** The sources that the client tries if this one fails. */
  alternatives: PlayerSource[];
  /** The guide channel that the viewer came from. */
  channel?: ContentItem;
  playlistId?: Id;
  seriesId?: Id;
  /** A programme that is on air plays from its beginning. */
  seek: boolean;
  userPreferences?: TrackPreferences;
  viewerId?: string;
  /** Names the playback, for those who measure it. */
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

/** What the set's player is told to play, and how. */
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
    // Whoever is signed in has the choice kept in the account.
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
