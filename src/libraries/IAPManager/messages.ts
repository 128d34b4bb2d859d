import { showAlert } from '../../alerts/showAlert';
import { showPurchaseFailure } from '../../alerts/showFailure';
import { showPurchaseNotice } from '../../alerts/showNotice';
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
import { formatMinutes, translate } from '../../localisation/service';
import { showDialog } from '../../platform/dialog';
import { type StoreError, StoreErrorCodes } from '../../platform/storeBilling';
import { getListingDelay, type Order } from './Orders';

/**
 * Shows an alert with the name of the plan, as displayed on the page of plans. Returns a function that
 * closes the alert, but does nothing for the client's own alerts.
 */
function showPlanAlert(productId: string | undefined, title: string, text?: string) {
  const { licences = [] } = getStore()?.getState().purchase ?? {};
  const name = licences.find((entry) => isSoldAs(entry, productId))?.licence.name;
  return showAlert({
    title,
    translatedSubTitle: [name, text && translate(text)].filter(Boolean).join(': '),
    buttons: [{ text: ALERTS.OK, dismissAlert: true }],
    isGuarded: true,
  });
}

export const showPurchaseComplete = (productId: string) =>
  showPlanAlert(productId, PURCHASE_LABELS.COMPLETE);

export const showRestored = () =>
  showPurchaseNotice(PURCHASE_LABELS.RESTORED, PURCHASE_LABELS.RESTORED_DESCRIPTION);

/** Errors of purchases and restorations that don't come from the billing store. */
export const Problems = {
  PENDING: { code: 'PENDING', message: 'The payment is pending' },
  NOT_CONFIRMED: { code: 'NOT_CONFIRMED', message: "The service hasn't accepted the receipt yet" },
  REJECTED: { code: 'REJECTED', message: 'The service has permanently rejected the receipt' },
  UNANSWERED: {
    code: 'UNANSWERED',
    message: "The billing store hasn't reported whether the purchase succeeded",
  },
  OF_ANOTHER_ACCOUNT: {
    code: 'OF_ANOTHER_ACCOUNT',
    message: 'Another account has bought the plan',
  },
  MANAGED_ELSEWHERE: {
    code: 'MANAGED_ELSEWHERE',
    message: "The old plan can't be replaced on this device",
  },
  NOTHING_TO_RESTORE: { code: PurchaseErrorCodes.ERROR_RESTORE_EMPTY },
  NOT_RESTORED: { code: PurchaseErrorCodes.ERROR_IOS_RESTORE_FAILED },
} satisfies Record<string, StoreError>;

export interface Problem extends StoreError {
  /**
   * The billing store's id of the plan whose payment is pending. This isn't always the plan that the
   * viewer has just chosen.
   */
  productId?: string;
  /** Orders that may have led to a purchase. Only for `UNANSWERED`. */
  unclearOrders?: Order[];
}

export const pendingProblem = (productId: string): Problem => ({ ...Problems.PENDING, productId });

/** Returns the problem to show while the outcome of these orders is unclear. */
export const unclearProblem = (unclearOrders: Order[]): Problem => ({
  ...Problems.UNANSWERED,
  unclearOrders,
});

/** Returns the problem to show when the service hasn't accepted a receipt. */
export const receiptProblem = (failure: Failure): Problem =>
  isPermanentRejection(failure) ? Problems.REJECTED : Problems.NOT_CONFIRMED;

/** Time in minutes after which viewers should try again, if the client doesn't know the exact time. */
const USUAL_WAIT_MINUTES = 5;

/**
 * Shows that a purchase isn't confirmed yet, and how and when to restore it. The Xbox has no button for
 * that: viewers press the plan again.
 */
const showUnconfirmed = (description: string, minutes = USUAL_WAIT_MINUTES) =>
  showPurchaseNotice(
    PURCHASE_LABELS.NOT_CONFIRMED,
    isXbox ? PURCHASE_LABELS.TO_FINISH : description,
    { restore: translate(BUTTON_LABELS.RESTORE_PURCHASE), time: formatMinutes(minutes * 60) },
  );

/** Shows that it is unclear whether the viewer has paid, and how long to wait before restoring purchases. */
function showUnclear({ unclearOrders = [] }: Problem) {
  // Calculate the time here: the message may appear long after the purchase request.
  const listingDelay = Math.max(0, ...unclearOrders.map(getListingDelay));
  if (listingDelay === 0) return showUnconfirmed(PURCHASE_LABELS.UNANSWERED_DESCRIPTION);
  return showUnconfirmed(PURCHASE_LABELS.UNANSWERED_WAIT, Math.ceil(listingDelay / 60_000));
}

/** The messages by error code. None of them may sound as if the viewer had to pay again. */
const messages: Partial<Record<string, (problem: Problem) => () => void>> = {
  // Show nothing: the viewer cancelled the purchase.
  [StoreErrorCodes.CANCELLED]: () => noop,
  [Problems.PENDING.code]: ({ productId }) =>
    showPlanAlert(productId, PURCHASE_LABELS.PENDING, PURCHASE_LABELS.PENDING_DESCRIPTION),
  [Problems.NOT_CONFIRMED.code]: () => showUnconfirmed(PURCHASE_LABELS.NOT_CONFIRMED_DESCRIPTION),
  [Problems.REJECTED.code]: () =>
    showPurchaseNotice(PURCHASE_LABELS.REFUSED, PURCHASE_LABELS.REFUSED_DESCRIPTION),
  [Problems.UNANSWERED.code]: showUnclear,
  [Problems.OF_ANOTHER_ACCOUNT.code]: () =>
    showPurchaseNotice(
      PURCHASE_LABELS.OF_ANOTHER_ACCOUNT,
      PURCHASE_LABELS.OF_ANOTHER_ACCOUNT_DESCRIPTION,
    ),
  [Problems.MANAGED_ELSEWHERE.code]: () =>
    showPurchaseNotice(ERROR_TITLE_LABELS.MANAGE_YOUR_SUBSCRIPTIONS),
  [Problems.NOTHING_TO_RESTORE.code]: () =>
    showPurchaseNotice(PURCHASE_LABELS.NOT_RESTORED, PURCHASE_LABELS.NOTHING_TO_RESTORE),
  [Problems.NOT_RESTORED.code]: () =>
    showPurchaseNotice(PURCHASE_LABELS.NOT_RESTORED, PURCHASE_LABELS.RESTORE_FAILED),
};

/**
 * Shows why a purchase or a restoration has failed. For an error that the client doesn't know, displays
 * the billing store's text, which is in the viewer's language, or a general message. Returns a function
 * that closes the message, but does nothing for the client's own alerts.
 */
export function showProblem(problem: Problem): () => void {
  const { code = '', debugMessage } = problem;
  const showMessage = messages[code];
  if (showMessage) return showMessage(problem);
  const title =
    code === StoreErrorCodes.UNKNOWN
      ? translate(TRANSLATION_LABELS.AN_ERROR_OCCURED)
      : debugMessage;
  if (!title) return showPurchaseFailure();
  return showDialog({
    title,
    buttons: [{ text: translate(ALERTS.OK) }],
    isCancelable: true,
    isGuarded: true,
  });
}
