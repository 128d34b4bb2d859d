import { isXbox } from '../../foundation/identity';
import type { Id } from '../../lib/store/content/model';
import { canReplacePlans } from '../../lib/store/licence/canReplacePlans';
import type { LicenceEntry } from '../../lib/store/licence/model';
import {
  getRank,
  grantsAccess,
  isActivating,
  isJustBought,
  isLicenceActive,
  isOnTrial,
  isSameFamily,
  isSamePurchase,
} from '../../lib/store/licence/planRules';
import { getProductCode } from '../../lib/store/licence/productCode';
import { storeProvider } from '../../lib/store/licence/storeProvider';
import { LicenceType, PaymentProviders } from '../../lib/store/licence/vocabulary';
import { BUTTON_LABELS, IAP_LABELS } from '../../localisation/labelKeys';
import { isWebBased } from '../../platform/detection';
import { getDefaultAmount, getPrice } from './amounts';

/**
 * Whether the plan may be sold on this device. On Xbox, the plan needs a product id of Microsoft's
 * store. Other devices have no condition.
 */
const isSoldHere = ({ licence }: LicenceEntry) =>
  !isXbox || Boolean(licence.microsoftIAPCodes?.length);

/**
 * Returns the plans to display, beginning with the active ones. Leaves out free plans and, on Xbox,
 * plans that Microsoft's store doesn't sell.
 */
export function sortLicences(entries: LicenceEntry[] = []): LicenceEntry[] {
  const forSale = entries.filter(
    (entry) => entry.licence.type !== LicenceType.FREE && isSoldHere(entry),
  );
  return [
    ...forSale.filter(isLicenceActive),
    ...forSale.filter((entry) => !isLicenceActive(entry)),
  ];
}

/**
 * Returns the label key of the place where the viewer bought these plans, such as "website". Considers
 * free trials only if no plan is active. Returns undefined for the stores of Microsoft and Roku, which
 * have no text.
 */
export function activeLicenceOrigin(entries: LicenceEntry[]): string | undefined {
  const active = entries.filter(isLicenceActive);
  const relevant = active.length > 0 ? active : entries.filter(isOnTrial);
  const providers = new Set(relevant.map(({ paymentProviderInfo }) => paymentProviderInfo?.type));
  if (providers.has(PaymentProviders.GOOGLE_IAP)) return 'androidTvApplication';
  if (providers.has(PaymentProviders.AMAZON_IAP)) return 'amazonFireTvApplication';
  if (providers.has(PaymentProviders.APPLE_IAP)) return 'tvosOrIosApplication';
  if (providers.has(PaymentProviders.MICROSOFT_IAP)) return undefined;
  if (providers.has(PaymentProviders.ROKU_IAP)) return undefined;
  return 'website';
}

/** Whether the viewer has the plan and is charged for it, now or after a free trial. */
export const findActiveLicence = (entry: LicenceEntry) =>
  entry.licence.type === LicenceType.STANDARD &&
  grantsAccess(entry) &&
  entry.paymentProviderInfo !== null;

/**
 * Whether this device supports the payment provider that charges for the plan, so that the viewer can
 * manage the plan here.
 */
export function canManageLicence({ paymentProviderInfo }: LicenceEntry): boolean {
  const provider = paymentProviderInfo?.type;
  if (provider === PaymentProviders.STRIPE) return isWebBased;
  return provider !== undefined && provider === storeProvider;
}

export const canManagePurchases = (entries: LicenceEntry[]) =>
  entries.filter(findActiveLicence).every(canManageLicence);

/**
 * Returns the plan's product id in the device's billing store. Returns undefined if the plan has no
 * product id, or if the store has no price for it.
 */
export const getProductIdForLicence = (entry: LicenceEntry): string | undefined =>
  (entry.licence.storePrice && getProductCode(entry)) || undefined;

/**
 * Returns the viewer's plans of the same family as `entry`, which a purchase of `entry` replaces.
 * Includes free trials that this device's payment provider will charge for: otherwise, the viewer would
 * pay for both plans.
 */
export const filterExistingPurchasesInSameFamily = (entry: LicenceEntry, all: LicenceEntry[]) =>
  all.filter(
    (other) =>
      isSameFamily(entry, other) &&
      (isLicenceActive(other) || (isOnTrial(other) && canManageLicence(other))),
  );

/**
 * Returns the plans that a purchase of one of the `shown` plans may affect: the shown plans themselves,
 * and all others of their families.
 */
export const findAffectedPlans = (shown: LicenceEntry[], all: LicenceEntry[]) =>
  all.filter((entry) => shown.some((one) => one === entry || isSameFamily(one, entry)));

/**
 * Whether the viewer pays for the plan, and a purchase on this device can't replace it. If they bought
 * another plan of its family here, they would pay for both.
 */
export const isStillCharged = (entry: LicenceEntry) =>
  findActiveLicence(entry) && !(canReplacePlans && canManageLicence(entry));

/**
 * Whether the viewer can't buy or change the plan on this device, because they pay for it elsewhere or
 * have another plan of its family that a purchase here can't replace.
 */
export const isManagedElsewhere = (entry: LicenceEntry, all: LicenceEntry[]) =>
  !canManagePurchases([entry]) ||
  all.some((other) => isSameFamily(entry, other) && isStillCharged(other));

/**
 * Whether the viewer has just bought the plan on this device and has to wait for it: until the plan is
 * active or, if it unlocks the title that they want to watch, until the title is unlocked. `titlePlanIds`
 * are the ids of the plans that unlock this title.
 */
export const isAwaited = (entry: LicenceEntry, titlePlanIds?: Id[]) =>
  titlePlanIds?.includes(entry.licence.id) ? isJustBought(entry) : isActivating(entry);

/**
 * Whether the viewer can buy the plan on this device. This isn't possible if they have the plan already,
 * or would still pay for another plan of the same family.
 *
 * It isn't possible either while the viewer waits for a plan that they have just bought, because they
 * might pay twice for the same titles. For a title, only the plans that unlock it matter. Without
 * `titlePlanIds`, any two plans may unlock the same titles.
 */
export const canBeBought = (entry: LicenceEntry, all: LicenceEntry[], titlePlanIds?: Id[]) =>
  !isLicenceActive(entry) &&
  !findActiveLicence(entry) &&
  !isManagedElsewhere(entry, all) &&
  !all.some(
    (other) =>
      isAwaited(other, titlePlanIds) &&
      (!titlePlanIds || titlePlanIds.includes(other.licence.id) || isSamePurchase(entry, other)),
  );

/**
 * Returns the label key for the button of a plan: what a press does, or "Active" if the viewer has the
 * plan.
 */
export function getLicenceItemPurchaseLabel(entry: LicenceEntry, all: LicenceEntry[]): string {
  if (isLicenceActive(entry)) return IAP_LABELS.ACTIVE;
  const held = filterExistingPurchasesInSameFamily(entry, all);
  if (held.length === 0) return isWebBased ? BUTTON_LABELS.BUY : IAP_LABELS.SELECT_A_PLAN;
  return held.some((other) => getRank(other) > getRank(entry))
    ? IAP_LABELS.LICENCE_DOWNGRADE
    : IAP_LABELS.LICENCE_UPGRADE;
}

/**
 * Returns the formatted price of a plan. Returns undefined if this device doesn't sell the plan, or if
 * the price isn't loaded.
 */
export function getDisplayedPrice(entry: LicenceEntry): string | undefined {
  if (!isSoldHere(entry)) return undefined;
  const { amounts, storePrice } = entry.licence;
  return (isWebBased && getPrice(getDefaultAmount(amounts))) || storePrice || undefined;
}
