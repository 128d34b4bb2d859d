import { withoutNulls } from '../../../foundation/withoutNulls';
import type { StreamDrm, StreamInfo, StreamSource } from './model';

interface SingleSource {
  url?: string;
  drm?: StreamDrm;
}

/**
 * Playback details in the older format of the service, which has a single HLS stream and a single DASH
 * stream instead of lists.
 */
interface SingleStream extends Pick<StreamInfo, 'ads'>, NonNullable<StreamInfo['legacy']> {
  hlsUrl?: string;
  dashUrl?: string;
  hls?: SingleSource | null;
  dash?: SingleSource | null;
  hlsWidevine?: StreamSource;
  tracks?: { chaptersUrl?: string; thumbnailsUrl?: string };
  annotations?: { json?: string };
}

export type PlaybackInfo = SingleStream | StreamInfo;

const hasUrl = (source: unknown) =>
  typeof (source as SingleSource | null | undefined)?.url === 'string';

export const isLiveStreamInfo = (info: PlaybackInfo): info is SingleStream =>
  Boolean('hlsUrl' in info && info.hlsUrl) ||
  Boolean('dashUrl' in info && info.dashUrl) ||
  hasUrl(info.hls) ||
  hasUrl(info.dash);

/**
 * Whether the details contain lists of streams, as for films. Otherwise, there is one stream per
 * format.
 * @public
 */
export const isVodStreamInfo = (info: StreamInfo): boolean =>
  [info.hls, info.dash, info.smoothStreaming].some(Array.isArray);

/** Whether there is at least one HLS or DASH stream. */
export const hasStreamInfo = ({ dash, hls }: StreamInfo): boolean =>
  [dash, hls].some((sources) => Array.isArray(sources) && sources.length > 0);

const sourcesOf = (source: SingleSource | null | undefined, url: string | undefined) => {
  const address = source?.url ?? url;
  return address ? [{ url: address, drm: source?.drm }] : undefined;
};

const withoutUndefined = <Fields extends object>(fields: Fields): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as Fields;

function normalizeStreamData(answer?: PlaybackInfo): StreamInfo {
  const info = withoutNulls(answer);
  if (!info) return {};
  if (!isLiveStreamInfo(info)) return info;
  const { ads, dash, dashUrl, hls, hlsUrl, hlsWidevine, tracks } = info;
  const { description, duration, eventId, statusCode } = info;
  return withoutUndefined({
    ads,
    dash: sourcesOf(dash, dashUrl),
    hls: sourcesOf(hls, hlsUrl),
    hlsWidevine: hlsWidevine && [hlsWidevine],
    annotations: tracks && { titles: tracks.chaptersUrl, thumbnails: tracks.thumbnailsUrl },
    legacy: { description, duration, eventId, statusCode },
  });
}

const getFormattedSubtitles = (tracks: { format: string; language?: string; url: string }[]) =>
  tracks.map(({ format, language, url }) => ({ format, language, uri: url }));

export const VideoTransformers = { normalizeStreamData, getFormattedSubtitles };
