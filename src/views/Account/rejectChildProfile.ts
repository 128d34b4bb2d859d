import { showNotice } from '../../alerts/showNotice';
import { PURCHASE_LABELS } from '../../localisation/labelKeys';
import { $authentication } from '../../session/authentication';

/** Returns whether a child's profile is active. If so, shows a message that an adult has to do this. */
export function rejectChildProfile(): boolean {
  const { isKidsProfile } = $authentication;
  if (isKidsProfile) showNotice(PURCHASE_LABELS.ASK_ADULT, PURCHASE_LABELS.ASK_ADULT_DESCRIPTION);
  return isKidsProfile;
}
