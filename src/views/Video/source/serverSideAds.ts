import { AdProviderTypes } from '../../../lib/store/content/vocabulary';
import type { AdUnit, StreamAds } from '../../../lib/store/video/model';

const { DIRECT_MANIFEST, YOSPACE } = AdProviderTypes;
const SERVER_SIDE = 'SSAI';

const unitsOf = (provider: string, adUnits: AdUnit[]) =>
  adUnits.filter(({ adProvider }) => adProvider === provider);

/**
 * Returns the URL from which to play a stream. If a provider inserts advertisements into the stream,
 * returns the provider's URL, or adds the provider's parameters to the URL of the stream.
 */
export function transformSourceUrl(url: string, ads?: StreamAds, adUnits: AdUnit[] = []): string {
  if (ads?.provider === YOSPACE) return ads.vmapUrl || url;
  if (ads?.provider !== DIRECT_MANIFEST) return url;
  const parameters = unitsOf(DIRECT_MANIFEST, adUnits)
    .flatMap(({ adManifestParams = [] }) => adManifestParams)
    .map(({ key, value }) => `${key}=${value}`);
  if (parameters.length === 0) return url;
  return `${url}${url.includes('?') ? '&' : '?'}${parameters.join('&')}`;
}

/**
 * Returns the ad units that Yospace inserts into the stream, so that the player can track and display
 * the advertisements. If `adUnits` contains none of Yospace, returns a default one. Returns undefined
 * for other providers or without `adUnits`.
 */
export function transformAdUnits(adUnits?: AdUnit[], provider?: string): AdUnit[] | undefined {
  if (provider !== YOSPACE || !adUnits) return undefined;
  const units = unitsOf(YOSPACE, adUnits);
  return units.length > 0
    ? units.filter(({ insertionType }) => insertionType === SERVER_SIDE)
    : [{ adProvider: YOSPACE, insertionType: SERVER_SIDE }];
}
