import { showFailure } from '../../alerts/showFailure';
import { showNotice } from '../../alerts/showNotice';
import { ALERTS, BUTTON_LABELS, PURCHASE_LABELS } from '../../localisation/labelKeys';
import { translate } from '../../localisation/service';
import { showDialog } from '../../platform/dialog';
import { type StoreError, StoreErrorCodes } from '../../platform/storeBilling';

/** What viewers read of their purchases, apart from those that just succeed. */

export const sayPending = () =>
  showNotice(PURCHASE_LABELS.PENDING, PURCHASE_LABELS.PENDING_DESCRIPTION);

export const sayComplete = () => showNotice(PURCHASE_LABELS.COMPLETE);

/** Says that the viewer has paid and will get the plan, so that nobody pays again. */
export const sayNotConfirmed = () =>
  showNotice(PURCHASE_LABELS.NOT_CONFIRMED, PURCHASE_LABELS.NOT_CONFIRMED_DESCRIPTION, {
    restore: translate(BUTTON_LABELS.RESTORE_PURCHASE),
  });

export const sayRestored = () =>
  showNotice(PURCHASE_LABELS.RESTORED, PURCHASE_LABELS.RESTORED_DESCRIPTION);

export const sayNotRestored = (isNothingThere: boolean) =>
  showNotice(
    PURCHASE_LABELS.NOT_RESTORED,
    isNothingThere ? PURCHASE_LABELS.NOTHING_TO_RESTORE : PURCHASE_LABELS.RESTORE_FAILED,
  );

/** The store speaks the viewer's language by itself, if it says why. Whoever has cancelled knows it. */
export function sayWordsOf({ code, debugMessage }: StoreError) {
  if (code === StoreErrorCodes.CANCELLED) return;
  const title = code === StoreErrorCodes.UNKNOWN ? translate('anErrorOccured') : debugMessage;
  if (!title) return showFailure();
  showDialog({ title, buttons: [{ text: translate(ALERTS.OK) }], isCancelable: true });
}
