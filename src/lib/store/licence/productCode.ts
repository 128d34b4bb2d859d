import { isXbox } from '../../../foundation/identity';
import { isAndroid, isFiretv, isPlatformTvos } from '../../../platform/detection';
import type { LicenceEntry } from './model';

/**
 * What the set's store calls a plan; nothing on a set without a store. Prices and purchases both go by
 * it, so that the viewer pays what they have read.
 */
export function productCodeOf({ licence }: LicenceEntry, isAmazonStore = isFiretv()) {
  const { iOSIAPCodes, iOSIAPCode, amazonIAPCodes, amazonIAPCode } = licence;
  if (isPlatformTvos) return iOSIAPCodes?.[0] ?? iOSIAPCode ?? '';
  if (!isAndroid) return undefined;
  if (isAmazonStore) return amazonIAPCodes?.[0] ?? amazonIAPCode ?? '';
  return licence.androidIAPCodes?.[0] ?? licence.androidIAPCode ?? '';
}

/** Whether the device's store sells the plan as this product. Only the Xbox may know a plan by several ids. */
export const isSoldAs = (entry: LicenceEntry, productId: string | undefined) =>
  isXbox
    ? Boolean(productId && entry.licence.microsoftIAPCodes?.includes(productId))
    : productCodeOf(entry) === productId;
