/*
 * Loads each video in up to three steps: its description, the address for its playback details if
 * the description lacks one, and the details themselves. Videos are loaded in parallel and
 * returned in the order of the entries, and one failed request rejects the whole result.
 */
import { em } from '../../../foundation/theme/metrics';
import { AccessTypes, SubtitleFormats } from '../../../lib/store/content/vocabulary';
import type { Watermark } from '../../../lib/store/video/model';
import { isValidLogoPosition } from '../playerUtils';
import { getWatermarkData } from '../source/streamRules';
import { WATERMARK_LOGO_MAX_WIDTH, WATERMARK_LOGO_WIDTH } from './constants';
import {
  getLive,
  getLiveInfo,
  getVideoUrl,
  getVod,
  getVodInfo,
  type PlaybackDetails,
  type StreamParams,
} from './streamRequests';

/** Returns the logo to display over the video, with its size as style properties. */
function getLogoOptions(isLive: boolean, watermark?: Watermark) {
  const logo = getWatermarkData({ isLive, watermark });
  if (!logo || !isValidLogoPosition(logo.logoPosition)) return undefined;
  // Live logos have a fixed width with an upper limit. Otherwise the watermark sets one dimension
  // as a share of the player: a height with ratio 0.25 becomes `height: '25%'`.
  const size = isLive
    ? { width: `${em(WATERMARK_LOGO_WIDTH)}px`, maxWidth: WATERMARK_LOGO_MAX_WIDTH }
    : { [logo.logoStaticDimension]: `${100 * logo.logoPlayerSizeRatio}%` };
  return { url: logo.logoUrl, position: logo.logoPosition, ...size };
}

/**
 * Reads only the first HLS stream. An empty `language` also falls back to `lang`.
 */
const getSubtitles = ({ hls }: PlaybackDetails) =>
  [hls]
    .flat()[0]
    ?.subtitles?.filter(({ format }) => format === SubtitleFormats.VTT)
    .map((track) => ({ ...track, lang: track.language || track.lang }));

async function getVideo(params: StreamParams, isLive: boolean) {
  const [getInfo, getStream] = isLive ? [getLiveInfo, getLive] : [getVodInfo, getVod];
  const eventInfo = await getInfo(params);
  // Stop before a stream is requested for a video that the viewer may not watch.
  if (eventInfo.accessLevel === AccessTypes.DENIED) return { eventInfo };

  const callback = eventInfo.playerUrlCallback || (await getStream(params)).playerUrlCallback;
  // Taken before the request, so the time it needs counts as elapsed.
  const requestedAt = Date.now();
  const playback = await getVideoUrl(callback);
  const { ads, hlsUrl, hls, dash, annotations, skipMarkers, watermark } = playback;
  return {
    ...{ eventInfo, ads, hlsUrl, hls, dash, annotations, skipMarkers, requestedAt },
    subtitles: getSubtitles(playback),
    logoOptions: getLogoOptions(isLive, watermark),
  };
}

/**
 * Spread after the entry's own parameters in `getVideos`, so these values win.
 */
const allSports = { sportId: '0', propertyId: '0', tournamentId: '0' };

/**
 * Loads the descriptions and streams of these videos for the previous web player. Locked videos have no
 * streams.
 */
export const getVideos = (entries: { params: StreamParams }[], isLive: boolean) =>
  Promise.all(
    entries.map(({ params }) => getVideo(isLive ? { ...params, ...allSports } : params, isLive)),
  );
