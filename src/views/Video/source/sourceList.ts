import type { SessionVideo, StreamSource } from '../../../lib/store/video/model';
import { isAndroid, isPlatformTvos } from '../../../platform/detection';
import type { AdConfig } from '../playEntry';
import { getIMAConfigWithAdTagParams, isIMAStream } from './adParameters';
import { ContentTypes, type PlayerSource } from './PlayerSource';
import { isDrmSupported } from './streamRules';

const withUrl = (sources: StreamSource[] = []) =>
  sources.map((source, index) => ({ ...source, index })).filter(({ url }) => url);

const hasDrm = ({ drm }: StreamSource) => drm !== undefined;

/**
 * Returns the streams to try, in this order. Leaves out formats that the device's player doesn't
 * support, and HLS streams whose DRM it doesn't support.
 */
export function getSourceList(video: SessionVideo, adConfig?: AdConfig): PlayerSource[] {
  const toHlsSource = (source: StreamSource & { index: number }): PlayerSource => ({
    ...source,
    contentType: ContentTypes.HLS,
    ...(isIMAStream(source.url) && {
      ima: getIMAConfigWithAdTagParams(source.url, video, adConfig),
    }),
  });
  const hlsSources = withUrl(video.hls)
    .filter(({ drm }) => !drm || isDrmSupported(drm))
    .map(toHlsSource);
  if (isPlatformTvos) return hlsSources;
  return [
    ...hlsSources,
    ...withUrl(video.hlsWidevine).filter(hasDrm).map(toHlsSource),
    ...withUrl(video.dash)
      .filter((source) => !isAndroid || hasDrm(source))
      .map((source) => ({ ...source, contentType: ContentTypes.DASH })),
  ];
}
