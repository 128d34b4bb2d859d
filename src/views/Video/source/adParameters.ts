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

/** Whether the advertising service puts this stream together. */
export const isIMAStream = (url: string): boolean =>
  services.adStreams !== '' && url.startsWith(`${services.adStreams}/`);

/** What the service knows a stream by. */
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

const kinds = {
  live: { page: 'live', unit: 'live', output: 'xml_vast4', vpa: '2' },
  onDemand: { page: 'video', unit: 'vod', output: 'xml_vmap4', vpa: '1' },
};

/** The video's page on the realm's website. */
function pageOf({ id, title }: SessionVideo, kind: string): string {
  const domain = $realm.data.domains?.[0];
  return domain ? `https://${[domain, kind, id, slugify(title)].filter(Boolean).join('/')}` : '';
}

/** What advertisements are chosen by: "genre=drama,crime&row=new". */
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
  return Object.entries(keyValues)
    .map(([key, values]) => `${key}=${[...new Set(values)].join(',')}`)
    .join('&');
}

/** The service writes ISO-8601 times until a live message brings epoch milliseconds. */
const secondsOf = (time: number | string = '') =>
  Math.round(new Date(time).getTime() / 1000) || undefined;

/** What the set asks the advertising service with. */
export function getIMAConfigWithAdTagParams(
  url: string,
  record: SessionVideo,
  adConfig?: AdConfig,
): ImaStreamConfig {
  const isLive = record.type === EContentType.LIVE;
  const { page, unit, output, vpa } = isLive ? kinds.live : kinds.onDemand;
  const { gamNetworkId, gamProductName } = $realm.data.settings;
  const { currentProgramme } = record.programmingInfo ?? {};
  const neighbourhood = record.ssai?.neighbourhood || slugify(adConfig?.iuLevelFour);
  const { daiKeyValues } = (isLive ? currentProgramme : record.ssai) ?? {};
  const pageUrl = pageOf(record, page);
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
