import type { SessionVideo, StreamSource } from '../../../lib/store/video/model';
import { isAndroid, isPlatformTvos } from '../../../platform/detection';
import type { AdConfig } from '../playEntry';
import { getIMAConfigWithAdTagParams, isIMAStream } from './adParameters';
import { ContentTypes, type PlayerSource } from './PlayerSource';
import { isDrmSupported } from './streamRules';

/** Those that the service gives an address for. */
const found = (sources: StreamSource[] = []) => sources.filter(({ url }) => url);

const withDrm = ({ drm }: StreamSource) => drm !== undefined;

/** The ways in which this set can play a video, the one to try first at the beginning. */
export function getSourceList(video: SessionVideo, adConfig?: AdConfig): PlayerSource[] {
  const asHls = (source: StreamSource): PlayerSource => ({
    ...source,
    contentType: ContentTypes.HLS,
    ...(isIMAStream(source.url) && {
      ima: getIMAConfigWithAdTagParams(source.url, video, adConfig),
    }),
  });
  const open = found(video.hls)
    .filter(({ drm }) => !drm || isDrmSupported(drm))
    .map(asHls);
  if (isPlatformTvos) return open;
  return [
    ...open,
    ...found(video.hlsWidevine).filter(withDrm).map(asHls),
    ...found(video.dash)
      // Android sets play it only where it comes with a licence.
      .filter((source) => !isAndroid || withDrm(source))
      .map((source) => ({ ...source, contentType: ContentTypes.DASH })),
  ];
}
