import { isAndroid, isPlatformTvos } from '../../../platform/detection';
import type { LicenceEntry } from './model';

/** What the set's store calls a plan; nothing on a set without a store. */
export function productCodeOf({ licence }: LicenceEntry, isAmazonStore: boolean) {
  if (isPlatformTvos) return licence.iOSIAPCodes?.[0] ?? '';
  if (!isAndroid) return undefined;
  return (isAmazonStore ? licence.amazonIAPCodes : licence.androidIAPCodes)?.[0] ?? '';
}
