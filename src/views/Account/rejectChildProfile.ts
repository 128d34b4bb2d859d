import { showNotice } from '../../alerts/showNotice';
import { PURCHASE_LABELS } from '../../localisation/labelKeys';
import { $authentication } from '../../session/authentication';

/**
 * Returns whether a child's profile is active. If so, also shows a message that the viewer has to ask
 * an adult.
 */
export function rejectChildProfile(): boolean {
  const { isKidsProfile } = $authentication;
  if (isKidsProfile) showNotice(PURCHASE_LABELS.ASK_ADULT, PURCHASE_LABELS.ASK_ADULT_DESCRIPTION);
  return isKidsProfile;
}
