import { showNotice } from '../../alerts/showNotice';
import { PURCHASE_LABELS } from '../../localisation/labelKeys';
import { $authentication } from '../../session/authentication';

/** Children decide nothing for others: one who tries is told whom to ask. */
export function refuseChild(): boolean {
  const { isKidsProfile } = $authentication;
  if (isKidsProfile) showNotice(PURCHASE_LABELS.ASK_ADULT, PURCHASE_LABELS.ASK_ADULT_DESCRIPTION);
  return isKidsProfile;
}
