import { $tokens } from '../../../../foundation/tokens';
import { withoutNulls } from '../../../../foundation/withoutNulls';
import { api, dataOf } from '../../../../lib/store/core/api';
import type { LicenceAmount } from '../../../../lib/store/core/licences';
import { PURCHASE_LABELS } from '../../../../localisation/labelKeys';
import { getPrice, type Money } from '../../amounts';

/** A credit card that the viewer has saved with the service. */
export interface SavedCard {
  cardId: string;
  /** The brand, such as "visa". */
  cardType?: string;
  last4Digits?: string;
  hasExpiryDate?: boolean;
  expiryMonth?: number | string;
  expiryYear?: number | string;
  defaultCard?: boolean;
}

/** The amounts of the account's basket, which contains one plan. */
export interface Basket {
  subTotal?: Money;
  tax?: Money;
  /** The amount to pay now. Zero if the plan begins with a free trial. */
  total: Money;
}

/**
 * Timeout of the payment request, in milliseconds. It is longer than for other requests, because the
 * bank has to confirm the payment.
 */
const PAYMENT_TIMEOUT_MS = 30_000;

let latestRequest: Promise<unknown> = Promise.resolve();

/**
 * Creates the error for a payment that failed before the card was charged. `reason` is the label key of
 * the message for the viewer.
 */
export const createPaymentError = (message: string, reason: string = PURCHASE_LABELS.NOT_PAID) =>
  Object.assign(new Error(message), { messages: [reason] });

/** Requests for payments by credit card, which the service processes itself. */
export const CardPaymentApi = {
  async savedCards(): Promise<SavedCard[]> {
    const answer = await dataOf(api.get<{ cards?: SavedCard[] } | null>('/customer/cards?rpp=10'));
    return withoutNulls(answer)?.cards ?? [];
  },

  /**
   * Puts a plan into the account's basket, in place of its previous content. If the viewer has already
   * had a free trial, the service rejects the plan until `acknowledgeNoFreeTrial` is set.
   */
  async addToBasket({ sku }: LicenceAmount, acknowledgeNoFreeTrial = false): Promise<Basket> {
    const query = acknowledgeNoFreeTrial ? '?acknowledgeNoFreeTrial=true' : '';
    const { session } = $tokens;
    const sendRequest = () =>
      dataOf(api.put<Partial<Basket> | null>(`/baskets/${sku}${query}`, {}, { session }));
    // Send the requests one after another. Otherwise, a slow request could replace the plan that a
    // later request has put into the basket.
    const request = latestRequest.then(sendRequest, sendRequest);
    latestRequest = request;
    const { total, ...sums } = (await request) ?? {};
    // Reject a basket without a readable price: the viewer has to see what they pay.
    if (!total || !getPrice(total)) {
      throw createPaymentError('The service has not priced the basket');
    }
    if (request !== latestRequest) {
      throw createPaymentError('Another plan has been put into the basket');
    }
    return { ...sums, total };
  },

  /**
   * Pays for the plan in the basket. `session` is the number of the viewer's session: if that session
   * has ended, for example by a sign-out, the request isn't sent.
   */
  payWithCard: (cardId: string, session: number) =>
    api.post(
      `/customer/baskets/pay/${cardId}`,
      {},
      // Accept error pages: if a server in front of the service rejects the payment, nothing is charged.
      { session, timeout: PAYMENT_TIMEOUT_MS, acceptsErrorPages: true },
    ),
};
