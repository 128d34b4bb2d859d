import type { LicenceEntry } from './model';
import { LicenceStatus } from './vocabulary';

/** Plans of no family can be held beside all others. */
const NO_FAMILY = -1;

const statusOf = ({ licenceStatus }: LicenceEntry) => licenceStatus?.status;

export const isLicenceActive = (entry: LicenceEntry) => statusOf(entry) === LicenceStatus.ACTIVE;
export const isOnTrial = (entry: LicenceEntry) => statusOf(entry) === LicenceStatus.TRIAL_ACTIVE;
/** Whether the viewer may watch the titles of the plan now, whoever pays for it. */
export const isHeld = (entry: LicenceEntry) => isLicenceActive(entry) || isOnTrial(entry);

export const rankOf = ({ licence }: LicenceEntry) => licence.rank ?? 0;
export const byRank = (one: LicenceEntry, other: LicenceEntry) => rankOf(one) - rankOf(other);

const familyOf = ({ licence }: LicenceEntry) => licence.family ?? NO_FAMILY;

/** Whether one plan takes the place of the other. */
export const isSameFamily = (one: LicenceEntry, other: LicenceEntry) =>
  one.licence.id !== other.licence.id &&
  familyOf(one) !== NO_FAMILY &&
  familyOf(one) === familyOf(other);
