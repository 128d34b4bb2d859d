import type { ContentItem } from './model';
import { AccessTypes } from './vocabulary';

/**
 * Whether a plan opens a title to this viewer, or to a guest the sign-in. Nothing does where only
 * others may show it, nor where the service names no plan.
 */
export function canBeUnlocked(
  { accessLevel, availablePurchases }: Partial<ContentItem>,
  isGuest: boolean,
): boolean {
  if (accessLevel === AccessTypes.DENIED) return availablePurchases?.length !== 0;
  return accessLevel === AccessTypes.GRANTED_ON_SIGN_IN && isGuest;
}
