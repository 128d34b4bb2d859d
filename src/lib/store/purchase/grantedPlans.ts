import type { ContentItem } from '../content/model';
import { AccessTypes } from '../content/vocabulary';
import type { LicenceEntry } from '../licence/model';
import { grantsAccess } from '../licence/planRules';

/** Returns the ids of the plans whose titles the viewer can watch now. This includes free trials. */
export const getGrantedPlanIds = (entries: LicenceEntry[]) =>
  entries.filter(grantsAccess).map(({ licence }) => licence.id);

/**
 * Returns a function that unlocks an item if one of the given plans includes it. Use it for items that
 * may have been loaded before the viewer bought a plan.
 */
export function createUnlocker(entries: LicenceEntry[]) {
  const grantedPlans = new Set(getGrantedPlanIds(entries));
  return (item: ContentItem): ContentItem =>
    item.accessLevel === AccessTypes.DENIED &&
    item.availablePurchases?.some(({ id }) => grantedPlans.has(id))
      ? { ...item, accessLevel: AccessTypes.GRANTED }
      : item;
}
