import type { LicenceEntry } from './model';
import { LicenceStatus } from './vocabulary';

/** The family number of plans that don't replace any other plan. */
const NO_FAMILY = -1;

const getStatus = ({ licenceStatus }: LicenceEntry) => licenceStatus?.status;

export const isLicenceActive = (entry: LicenceEntry) => getStatus(entry) === LicenceStatus.ACTIVE;
export const isOnTrial = (entry: LicenceEntry) => getStatus(entry) === LicenceStatus.TRIAL_ACTIVE;
/** Whether the viewer can watch the titles of a plan now. This includes free trials. */
export const grantsAccess = (entry: LicenceEntry) => isLicenceActive(entry) || isOnTrial(entry);

export const getRank = ({ licence }: LicenceEntry) => licence.rank ?? 0;
export const byRank = (one: LicenceEntry, other: LicenceEntry) => getRank(one) - getRank(other);

const getFamily = ({ licence }: LicenceEntry) => licence.family ?? NO_FAMILY;

/** Whether buying one of two plans replaces the other. */
export const isSameFamily = (one: LicenceEntry, other: LicenceEntry) =>
  one.licence.id !== other.licence.id &&
  getFamily(one) !== NO_FAMILY &&
  getFamily(one) === getFamily(other);
