import { services } from '../../../../config/build';
import { PLATFORM } from '../../../foundation/identity';
import { $realm } from '../../../foundation/realm/service';
import { slugify } from '../../../foundation/slugify';
import { EContentType } from '../../../lib/store/content/vocabulary';
import type { SessionVideo } from '../../../lib/store/video/model';
import { device } from '../../../platform/device';
import type { ImaStreamConfig } from '../../../platform/player/contract';
import { $authentication } from '../../../session/authentication';
import type { AdConfig } from '../playEntry';
import { sanitizeAdTagParameters } from './sanitizeAdTagParameters';

/** Whether a stream comes from the advertising service, which inserts advertisements into it. */
export const isIMAStream = (url: string): boolean =>
  services.adStreams !== '' && url.startsWith(`${services.adStreams}/`);

/**
 * Reads the parameters that identify a stream at the advertising service from the URL of the stream.
 */
export function getIMAConfig(url: string): ImaStreamConfig {
  if (!url.includes(`${services.adStreams}/ondemand`)) {
    const assetKey = url.match(/event\/([^/]+)/)?.[1];
    return assetKey ? { assetKey } : {};
  }
  const [, contentSourceId, videoId, token] =
    url.match(/content\/([^/]+).*\/vid\/([^/]+).*\/master\.m3u8\?auth-token=([^/]+)/) ?? [];
  if (!token) return {};
  const authToken = token.replaceAll('%3D', '=').replaceAll('%7E', '~');
  return { contentSourceId, videoId, authToken };
}

const streamKinds = {
  live: { page: 'live', unit: 'live', output: 'xml_vast4', vpa: '2' },
  onDemand: { page: 'video', unit: 'vod', output: 'xml_vmap4', vpa: '1' },
};

/** Returns the URL of the video's page on the tenant's website. */
function getPageUrl({ id, title }: SessionVideo, kind: string): string {
  const domain = $realm.data.domains?.[0];
  return domain ? `https://${[domain, kind, id, slugify(title)].filter(Boolean).join('/')}` : '';
}

/** Returns the parameters by which advertisements are selected, such as "genre=drama,crime&row=new". */
function keyValuesOf(given: Record<string, string[]> = {}, adConfig: AdConfig = {}) {
  const row = slugify(adConfig.row);
  const neighbourhood = slugify(adConfig.neighbourhood);
  const keyValues: Record<string, string[]> = {
    ...given,
    appbundle: [device.bundleId],
    deep_link: ['0'],
    subscriber: [$authentication.isLoggedIn ? '1' : '0'],
    ...(row && { row: [row] }),
    ...(neighbourhood && { neighbourhood: [neighbourhood] }),
  };
  return (
    Object.entries(keyValues)
      // Add each value to a list, because the service may send a single one without a list.
      .map(([key, values]) => `${key}=${[...new Set([values].flat())].join(',')}`)
      .join('&')
  );
}

/**
 * Converts a time of the service to seconds since 1970. The service sends ISO 8601 strings in
 * responses, and numbers in real-time messages.
 */
const secondsOf = (time: number | string = '') =>
  Math.round(new Date(time).getTime() / 1000) || undefined;

/** Returns the parameters with which the player requests a stream from the advertising service. */
export function getIMAConfigWithAdTagParams(
  url: string,
  video: SessionVideo,
  adConfig?: AdConfig,
): ImaStreamConfig {
  const isLive = video.type === EContentType.LIVE;
  const { page, unit, output, vpa } = isLive ? streamKinds.live : streamKinds.onDemand;
  const { gamNetworkId, gamProductName } = $realm.data.settings;
  const { currentProgramme } = video.programmingInfo ?? {};
  const neighbourhood = video.ssai?.neighbourhood || slugify(adConfig?.iuLevelFour);
  const { daiKeyValues } = (isLive ? currentProgramme : video.ssai) ?? {};
  const pageUrl = getPageUrl(video, page);
  return {
    ...getIMAConfig(url),
    adTagParameters: sanitizeAdTagParameters({
      an: gamProductName ?? '',
      cust_params: keyValuesOf(daiKeyValues, adConfig),
      description_url: pageUrl,
      iu: ['', gamNetworkId, gamProductName, unit, PLATFORM, neighbourhood].join('/'),
      output,
      url: pageUrl,
      vpa,
    }),
    startDate: secondsOf(currentProgramme?.startDate),
    endDate: secondsOf(currentProgramme?.endDate),
  };
}
