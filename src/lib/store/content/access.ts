import type { ContentItem } from './model';
import { AccessTypes } from './vocabulary';

/**
 * Whether a viewer can unlock a title by buying a plan, or a guest by signing in. False if only other
 * broadcasters may show the title in this country, or if no plan includes it.
 */
export function canBeUnlocked(
  { accessLevel, availablePurchases }: Partial<ContentItem>,
  isGuest: boolean,
): boolean {
  if (accessLevel === AccessTypes.DENIED) return availablePurchases?.length !== 0;
  return accessLevel === AccessTypes.GRANTED_ON_SIGN_IN && isGuest;
}
