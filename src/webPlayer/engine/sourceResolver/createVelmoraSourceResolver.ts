import type { SourceResolver } from '../core/config';
import { TextTrackKinds, VELMORA_RESOLVABLE_SOURCE } from '../core/constants';
import type { Player } from '../core/Player';
import { errorToString } from '../core/tools';
import type { PlayerTextTrack, ResolvedSource } from '../core/types';
import type { KeySystemSwitches } from '../drm/keySystems';
import type { AdServices } from './adServices';
import { type HttpClient, serviceClient } from './serviceClient';
import { resolveStreamInfo } from './streamInfo';
import { createStreamSelector, type SelectStream } from './streamSelector';
import type { StreamInfo, StreamSources, StreamSubtitle, VelmoraCustomData } from './types';

export interface ResolverOptions {
  http?: HttpClient;
  keySystemOptions?: KeySystemSwitches;
  defaultEnableTextTracks?: boolean;
  adServices?: AdServices;
}

/**
 * Time for which the URL of a stream is valid, in milliseconds. If the URL expires before a handler
 * loads the stream, the player requests a new one.
 */
const STREAM_LIFETIME_MS = 5000;

/** Returns the stream at this position or, if it is missing, the first one. */
function findStream(sources?: StreamSources, index = 0) {
  const streams = [sources].flat();
  return [streams[index], ...streams].find((source) => source?.url);
}

function parseSubtitle({ language, lang, url }: StreamSubtitle): PlayerTextTrack {
  const name = language ?? lang ?? '';
  return { kind: TextTrackKinds.SUBTITLES, label: name, lang: name, src: url };
}

/**
 * Returns a stream into which Google inserts advertisements. Returns undefined if there is none, or if
 * it can't be loaded.
 */
async function resolveWithIma(
  { hls, hlsWidevine }: StreamInfo,
  customData: VelmoraCustomData,
  { ima }: AdServices,
  player: Player,
  select: SelectStream,
): Promise<ResolvedSource | undefined> {
  const streams = {
    hls: ima?.getGoogleImaDaiUrl(hls),
    hlsWidevine: ima?.getGoogleImaDaiUrl(hlsWidevine),
  };
  if (!ima || !(streams.hls || streams.hlsWidevine)) return undefined;
  const { enableWidevineInHls = !streams.hlsWidevine, isLive = false } = customData;
  try {
    const { url, drm } = await select(player, streams, { ...customData, enableWidevineInHls });
    const request = { withSnapback: true, ...customData.ima, player, daiUrl: url, drm, isLive };
    return await ima.getImaExpiringSource(request);
  } catch (error) {
    const { log } = player.getServices();
    const logger = log.createLogger('sourceResolver');
    logger.warn(`Failed to pick DRM SSAI stream. ${errorToString(error)}`);
    return undefined;
  }
}

/**
 * Creates a resolver that requests the streams of a video from the service, and selects one that this
 * device can play.
 */
export function createVelmoraSourceResolver({
  http = serviceClient,
  keySystemOptions,
  defaultEnableTextTracks = true,
  adServices = {},
}: ResolverOptions = {}): SourceResolver {
  const select = createStreamSelector(keySystemOptions);

  async function resolveSource(
    id: string,
    customData: VelmoraCustomData = {},
    { player }: { player: Player },
  ): Promise<ResolvedSource> {
    const info = await resolveStreamInfo({ customData, http, id });
    const { dash, hls, hlsWidevine } = info;
    if (!dash && !hls && !hlsWidevine) throw new Error('Failed to load media!');

    const withIma = await resolveWithIma(info, customData, adServices, player, select);
    if (withIma) return withIma;

    const { streamIndex } = customData;
    const streams = {
      dash: findStream(dash, streamIndex),
      hls: findStream(hls, streamIndex),
      hlsWidevine: findStream(hlsWidevine, streamIndex),
    };
    const { url, drm, subtitles, ads = info.ads } = await select(player, streams, customData);
    const { enableTextTracks = defaultEnableTextTracks, isLive = false } = customData;
    const enabledSubtitles = enableTextTracks ? subtitles : undefined;
    const ssaiRequest = {
      player,
      url,
      isLive,
      adsMetadata: ads,
      adsConfiguration: info.metadata?.adsConfiguration,
    };
    const ssaiUrl = ads ? await adServices.getSsaiPlaybackUrl?.(ssaiRequest) : undefined;
    return {
      expiry: Date.now() + STREAM_LIFETIME_MS,
      url: ssaiUrl || url,
      drm,
      textTracks: enabledSubtitles?.filter(({ format }) => format === 'vtt').map(parseSubtitle),
    };
  }

  return { resolutionType: VELMORA_RESOLVABLE_SOURCE, resolveSource };
}
