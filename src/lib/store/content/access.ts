import type { ContentItem } from './model';
import { AccessTypes } from './vocabulary';

/**
 * Whether the viewer can unlock a title by buying a plan or, as a guest, by signing in. Titles that are
 * blocked in the viewer's country can't be unlocked.
 */
export function canBeUnlocked(
  { accessLevel, availablePurchases }: Partial<ContentItem>,
  isGuest: boolean,
): boolean {
  if (accessLevel === AccessTypes.DENIED) return availablePurchases?.length !== 0;
  return accessLevel === AccessTypes.GRANTED_ON_SIGN_IN && isGuest;
}
