import { showAlert } from '../../alerts/showAlert';
import { showFailure } from '../../alerts/showFailure';
import { showNotice } from '../../alerts/showNotice';
import { isXbox } from '../../foundation/identity';
import { noop } from '../../foundation/values';
import { type Failure, isPermanentRejection } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { isSoldAs } from '../../lib/store/licence/productCode';
import { PurchaseErrorCodes } from '../../lib/store/purchase/actions';
import {
  ALERTS,
  BUTTON_LABELS,
  ERROR_TITLE_LABELS,
  PURCHASE_LABELS,
  TRANSLATION_LABELS,
} from '../../localisation/labelKeys';
import { translate } from '../../localisation/service';
import { showDialog } from '../../platform/dialog';
import { type StoreError, StoreErrorCodes } from '../../platform/storeBilling';

/** What viewers read of their purchases, apart from those that just succeed. */

/** By the name that the viewer knows from the page of plans. */
function sayOfPlan(productId: string | undefined, title: string, text?: string) {
  const { licences = [] } = getStore()?.getState().purchase ?? {};
  const name = licences.find((entry) => isSoldAs(entry, productId))?.licence.name;
  return showAlert({
    title,
    translatedSubTitle: [name, text && translate(text)].filter(Boolean).join(': '),
    buttons: [{ text: ALERTS.OK, dismissAlert: true }],
  });
}

export const sayComplete = (productId: string) => sayOfPlan(productId, PURCHASE_LABELS.COMPLETE);

export const sayRestored = () =>
  showNotice(PURCHASE_LABELS.RESTORED, PURCHASE_LABELS.RESTORED_DESCRIPTION);

/** Why somebody has no plan, where no store says it. */
export const Reasons = {
  PENDING: { code: 'PENDING', message: 'The purchase is paid later' },
  NOT_CONFIRMED: { code: 'NOT_CONFIRMED', message: 'The platform has not taken the receipt' },
  REFUSED: { code: 'REFUSED', message: 'The platform will never take the receipt' },
  UNANSWERED: { code: 'UNANSWERED', message: 'The store says nothing of the purchase' },
  OF_ANOTHER_ACCOUNT: { code: 'OF_ANOTHER_ACCOUNT', message: 'Another account has bought it' },
  MANAGED_ELSEWHERE: {
    code: 'MANAGED_ELSEWHERE',
    message: "The plan that would be replaced can't be replaced here",
  },
  NOTHING_TO_RESTORE: { code: PurchaseErrorCodes.ERROR_RESTORE_EMPTY },
  NOT_RESTORED: { code: PurchaseErrorCodes.ERROR_IOS_RESTORE_FAILED },
} satisfies Record<string, StoreError>;

/** Why somebody has no plan. It may be another one than they want that stands in the way. */
export interface Problem extends StoreError {
  productId?: string;
}

export const pendingFor = (productId: string): Problem => ({ ...Reasons.PENDING, productId });

/** What became of a receipt that the service has not taken. */
export const notTaken = (failure: Failure): Problem =>
  isPermanentRejection(failure) ? Reasons.REFUSED : Reasons.NOT_CONFIRMED;

/** The Xbox has no button to restore purchases: another press on the plan does so. */
const sayUnconfirmed = (description: string) =>
  showNotice(PURCHASE_LABELS.NOT_CONFIRMED, isXbox ? PURCHASE_LABELS.TO_FINISH : description, {
    restore: translate(BUTTON_LABELS.RESTORE_PURCHASE),
  });

/** Nobody may read them as a call to pay once more. */
const notices: Partial<Record<string, (productId?: string) => () => void>> = {
  // Whoever has cancelled knows it.
  [StoreErrorCodes.CANCELLED]: () => noop,
  [Reasons.PENDING.code]: (productId) =>
    sayOfPlan(productId, PURCHASE_LABELS.PENDING, PURCHASE_LABELS.PENDING_DESCRIPTION),
  [Reasons.NOT_CONFIRMED.code]: () => sayUnconfirmed(PURCHASE_LABELS.NOT_CONFIRMED_DESCRIPTION),
  [Reasons.REFUSED.code]: () =>
    showNotice(PURCHASE_LABELS.REFUSED, PURCHASE_LABELS.REFUSED_DESCRIPTION),
  [Reasons.UNANSWERED.code]: () => sayUnconfirmed(PURCHASE_LABELS.UNANSWERED_DESCRIPTION),
  [Reasons.OF_ANOTHER_ACCOUNT.code]: () =>
    showNotice(PURCHASE_LABELS.OF_ANOTHER_ACCOUNT, PURCHASE_LABELS.OF_ANOTHER_ACCOUNT_DESCRIPTION),
  [Reasons.MANAGED_ELSEWHERE.code]: () => showNotice(ERROR_TITLE_LABELS.MANAGE_YOUR_SUBSCRIPTIONS),
  [Reasons.NOTHING_TO_RESTORE.code]: () =>
    showNotice(PURCHASE_LABELS.NOT_RESTORED, PURCHASE_LABELS.NOTHING_TO_RESTORE),
  [Reasons.NOT_RESTORED.code]: () =>
    showNotice(PURCHASE_LABELS.NOT_RESTORED, PURCHASE_LABELS.RESTORE_FAILED),
};

/** The store speaks the viewer's language by itself, if it says why. Gives the way to take it back. */
export function sayWhy({ code = '', debugMessage, productId }: Problem): () => void {
  const notice = notices[code];
  if (notice) return notice(productId);
  const title =
    code === StoreErrorCodes.UNKNOWN
      ? translate(TRANSLATION_LABELS.AN_ERROR_OCCURED)
      : debugMessage;
  if (!title) return showFailure();
  return showDialog({ title, buttons: [{ text: translate(ALERTS.OK) }], isCancelable: true });
}
