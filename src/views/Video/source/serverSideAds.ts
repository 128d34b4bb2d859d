import { AdProviderTypes } from '../../../lib/store/content/vocabulary';
import type { AdUnit, StreamAds } from '../../../lib/store/video/model';

const { DIRECT_MANIFEST, YOSPACE } = AdProviderTypes;
const SERVER_SIDE = 'SSAI';

const unitsOf = (provider: string, adUnits: AdUnit[]) =>
  adUnits.filter(({ adProvider }) => adProvider === provider);

/** Where a stream is played from when advertisements are put into it on the way. */
export function transformSourceUrl(url: string, ads?: StreamAds, adUnits: AdUnit[] = []): string {
  if (ads?.provider === YOSPACE) return ads.vmapUrl || url;
  if (ads?.provider !== DIRECT_MANIFEST) return url;
  const parameters = unitsOf(DIRECT_MANIFEST, adUnits)
    .flatMap(({ adManifestParams = [] }) => adManifestParams)
    .map(({ key, value }) => `${key}=${value}`);
  if (parameters.length === 0) return url;
  return `${url}${url.includes('?') ? '&' : '?'}${parameters.join('&')}`;
}

/** What the player itself must know of such advertisements, to count them and to tell of them. */
export function transformAdUnits(adUnits?: AdUnit[], provider?: string): AdUnit[] | undefined {
  if (provider !== YOSPACE || !adUnits) return undefined;
  const units = unitsOf(YOSPACE, adUnits);
  return units.length > 0
    ? units.filter(({ insertionType }) => insertionType === SERVER_SIDE)
    : [{ adProvider: YOSPACE, insertionType: SERVER_SIDE }];
}
