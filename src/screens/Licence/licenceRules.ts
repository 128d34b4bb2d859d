import { isFireTV, isXbox } from '../../foundation/identity';
import { canReplacePlans } from '../../lib/store/licence/canReplacePlans';
import type { LicenceEntry } from '../../lib/store/licence/model';
import {
  getRank,
  grantsAccess,
  isLicenceActive,
  isOnTrial,
  isSameFamily,
} from '../../lib/store/licence/planRules';
import { getProductCode } from '../../lib/store/licence/productCode';
import { LicenceType, PaymentProviders } from '../../lib/store/licence/vocabulary';
import { BUTTON_LABELS, IAP_LABELS } from '../../localisation/labelKeys';
import { isPlatformAndroidtv, isPlatformTvos, isWebBased } from '../../platform/detection';
import { getDefaultAmount, getPrice } from './amounts';

/** The Xbox sells nothing that its store does not know. */
const isSoldHere = ({ licence }: LicenceEntry) =>
  !isXbox || Boolean(licence.microsoftIAPCodes?.length);

/** The plans that a viewer can hold, those first that they do. */
export function sortLicences(entries: LicenceEntry[] = []): LicenceEntry[] {
  const sold = entries.filter(
    (entry) => entry.licence.type !== LicenceType.FREE && isSoldHere(entry),
  );
  return [...sold.filter(isLicenceActive), ...sold.filter((entry) => !isLicenceActive(entry))];
}

/**
 * Where the viewer bought what they have, as the key of a text, if there is one for it. A trial counts
 * where there is nothing else: whoever wants to end it in time must find the way.
 */
export function activeLicenceOrigin(entries: LicenceEntry[]): string | undefined {
  const active = entries.filter(isLicenceActive);
  const counted = active.length > 0 ? active : entries.filter(isOnTrial);
  const providers = new Set(counted.map(({ paymentProviderInfo }) => paymentProviderInfo?.type));
  if (providers.has(PaymentProviders.GOOGLE_IAP)) return 'androidTvApplication';
  if (providers.has(PaymentProviders.AMAZON_IAP)) return 'amazonFireTvApplication';
  if (providers.has(PaymentProviders.APPLE_IAP)) return 'tvosOrIosApplication';
  if (providers.has(PaymentProviders.MICROSOFT_IAP)) return undefined;
  if (providers.has(PaymentProviders.ROKU_IAP)) return undefined;
  return 'website';
}

/** Whether the viewer holds a plan that somebody pays for. */
export const findActiveLicence = (entry: LicenceEntry) =>
  entry.licence.type === LicenceType.STANDARD &&
  grantsAccess(entry) &&
  entry.paymentProviderInfo !== null;

/** Whether the plan was bought in the store of this very set. */
export function canManageLicence({ paymentProviderInfo }: LicenceEntry): boolean {
  switch (paymentProviderInfo?.type) {
    case PaymentProviders.APPLE_IAP:
      return isPlatformTvos;
    case PaymentProviders.GOOGLE_IAP:
      return isPlatformAndroidtv;
    case PaymentProviders.AMAZON_IAP:
      return isFireTV;
    case PaymentProviders.MICROSOFT_IAP:
      return isXbox;
    case PaymentProviders.STRIPE:
      return isWebBased;
    default:
      return false;
  }
}

export const canManagePurchases = (entries: LicenceEntry[]) =>
  entries.filter(findActiveLicence).every(canManageLicence);

/** What the set's store calls the plan, while it sells it. */
export const getProductIdForLicence = (entry: LicenceEntry): string | undefined =>
  (entry.licence.storePrice && getProductCode(entry)) || undefined;

/**
 * What the viewer holds of a plan's family, and what the plan takes the place of. A trial that the
 * set's store will ask money for counts, too: otherwise both would be paid for.
 */
export const filterExistingPurchasesInSameFamily = (entry: LicenceEntry, all: LicenceEntry[]) =>
  all.filter(
    (other) =>
      isSameFamily(entry, other) &&
      (isLicenceActive(other) || (isOnTrial(other) && canManageLicence(other))),
  );

/** The plans that a purchase of one of these has to do with: they themselves, and their families. */
export const concernedBy = (shown: LicenceEntry[], all: LicenceEntry[]) =>
  all.filter((entry) => shown.some((one) => one === entry || isSameFamily(one, entry)));

/** Whether the viewer pays for the plan, and still would after buying another one of its family here. */
export const isStillCharged = (entry: LicenceEntry) =>
  findActiveLicence(entry) && !(canReplacePlans && canManageLicence(entry));

/** Whether only the store that sold the plan, or another one of its family, can change it. */
export const isManagedElsewhere = (entry: LicenceEntry, all: LicenceEntry[]) =>
  !canManagePurchases([entry]) ||
  all.some((other) => isSameFamily(entry, other) && isStillCharged(other));

/** Nobody pays twice: neither for what they have, nor beside what they pay for elsewhere. */
export const canBeBought = (entry: LicenceEntry, all: LicenceEntry[]) =>
  !isLicenceActive(entry) && !findActiveLicence(entry) && !isManagedElsewhere(entry, all);

/** What a press on the plan does, as the key of a text. */
export function getLicenceItemPurchaseLabel(entry: LicenceEntry, all: LicenceEntry[]): string {
  if (isLicenceActive(entry)) return IAP_LABELS.ACTIVE;
  const held = filterExistingPurchasesInSameFamily(entry, all);
  if (held.length === 0) return isWebBased ? BUTTON_LABELS.BUY : IAP_LABELS.SELECT_A_PLAN;
  return held.some((other) => getRank(other) > getRank(entry))
    ? IAP_LABELS.LICENCE_DOWNGRADE
    : IAP_LABELS.LICENCE_UPGRADE;
}

/** What the plan costs as the viewer reads it; nothing while it cannot be bought here. */
export function shownPriceOf(entry: LicenceEntry): string | undefined {
  if (!isSoldHere(entry)) return undefined;
  const { amounts, storePrice } = entry.licence;
  return (isWebBased && getPrice(getDefaultAmount(amounts))) || storePrice || undefined;
}
