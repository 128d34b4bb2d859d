import type { LicenceEntry } from './model';
import { LicenceStatus, PurchaseStrategyType } from './vocabulary';

type Plan = Pick<LicenceEntry, 'licence'>;

/** The family number of plans that don't replace any other plan. */
const NO_FAMILY = -1;

const getStatus = ({ licenceStatus }: LicenceEntry) => licenceStatus?.status;

export const isLicenceActive = (entry: LicenceEntry) => getStatus(entry) === LicenceStatus.ACTIVE;
export const isOnTrial = (entry: LicenceEntry) => getStatus(entry) === LicenceStatus.TRIAL_ACTIVE;
/** Whether the viewer can watch the titles of a plan now. This includes free trials. */
export const grantsAccess = (entry: LicenceEntry) => isLicenceActive(entry) || isOnTrial(entry);

/** Whether the viewer has bought the plan, and can watch its titles now. */
export const isPurchaseActive = (entry: LicenceEntry) =>
  isLicenceActive(entry) || (isOnTrial(entry) && entry.paymentProviderInfo !== null);

/**
 * Time in milliseconds without a list that contains a new purchase, after which the purchase has ended.
 * Shorter gaps only show that new and old lists alternate, and the viewer must not pay twice because of them.
 */
const MAX_GAP_MS = 15_000;

/** Whether the viewer has just bought the plan on this device, but the service doesn't list it as theirs yet. */
export const isActivating = (entry: LicenceEntry) =>
  Boolean(entry.isNewPurchase) &&
  !isPurchaseActive(entry) &&
  (entry.listedAt === undefined || Date.now() - entry.listedAt < MAX_GAP_MS);

/**
 * Whether the viewer has bought the plan on this device within the last minute. False if the plan has
 * ended since then.
 */
export const isJustBought = (entry: LicenceEntry) =>
  isActivating(entry) || (Boolean(entry.isNewPurchase) && isPurchaseActive(entry));

export const getRank = ({ licence }: LicenceEntry) => licence.rank ?? 0;
export const byRank = (one: LicenceEntry, other: LicenceEntry) => getRank(one) - getRank(other);

const getFamily = ({ licence }: Plan) => licence.family ?? NO_FAMILY;

/** Whether buying one of two plans replaces the other. */
export const isSameFamily = (one: Plan, other: Plan) =>
  one.licence.id !== other.licence.id &&
  getFamily(one) !== NO_FAMILY &&
  getFamily(one) === getFamily(other);

const isSubscription = ({ licence }: Plan) =>
  licence.purchaseStrategy?.type === PurchaseStrategyType.SUBSCRIPTION;

/** Whether a viewer who bought both plans would pay twice: they are the same, or one replaces the other. */
export const isSamePurchase = (one: Plan, other: Plan) =>
  one.licence.id === other.licence.id ||
  (isSameFamily(one, other) && isSubscription(one) && isSubscription(other));
