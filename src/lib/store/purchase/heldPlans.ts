import type { ContentItem } from '../content/model';
import { AccessTypes } from '../content/vocabulary';
import type { LicenceEntry } from '../licence/model';
import { isHeld } from '../licence/planRules';

/** The ids of the plans whose titles the viewer may watch now, whoever pays for them. */
export const heldPlansIn = (entries: LicenceEntry[]) =>
  entries.filter(isHeld).map(({ licence }) => licence.id);

/** Opens what the viewer's plans open: a page may be older than the plan. */
export function openedBy(entries: LicenceEntry[]) {
  const held = new Set(heldPlansIn(entries));
  return (item: ContentItem): ContentItem =>
    item.accessLevel === AccessTypes.DENIED &&
    item.availablePurchases?.some(({ id }) => held.has(id))
      ? { ...item, accessLevel: AccessTypes.GRANTED }
      : item;
}
