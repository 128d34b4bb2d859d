import { $tokens } from '../../../../foundation/tokens';
import { api, dataOf } from '../../../../lib/store/core/api';
import type { LicenceAmount } from '../../../../lib/store/core/licences';
import { PURCHASE_LABELS } from '../../../../localisation/labelKeys';
import { getPrice, type Money } from '../../amounts';

/** A card that the viewer has saved with the service. */
export interface SavedCard {
  cardId: string;
  /** Its brand. */
  cardType?: string;
  last4Digits?: string;
  hasExpiryDate?: boolean;
  expiryMonth?: number | string;
  expiryYear?: number | string;
  defaultCard?: boolean;
}

/** What the viewer is about to pay. */
export interface Basket {
  subTotal?: Money;
  tax?: Money;
  /** Zero where the plan begins with a free trial. */
  total: Money;
}

/** A bank may take its time. */
const PAYMENT_TIMEOUT = 30_000;

let lastFilling: Promise<unknown> = Promise.resolve();

/** A failure before anything was paid, with the key of the text that tells the viewer. */
export const notPaid = (message: string, reason: string = PURCHASE_LABELS.NOT_PAID) =>
  Object.assign(new Error(message), { messages: [reason] });

/** What the service is asked where it takes the money itself. */
export const CardPaymentApi = {
  async savedCards(): Promise<SavedCard[]> {
    const answer = await dataOf(
      api.get<{ cards?: (SavedCard | null)[] | null } | null>('/customer/cards?rpp=10'),
    );
    return answer?.cards?.filter((card) => card !== null) ?? [];
  },

  /**
   * Replaces what is in the account's basket by this amount. Requests are sent one after another, so
   * that a slow one can't replace the plan of a later one; the earlier call then fails. The service
   * rejects a viewer who may expect a free trial but has had one, unless they have acknowledged it.
   */
  async addToBasket({ sku }: LicenceAmount, acknowledgeNoFreeTrial = false): Promise<Basket> {
    const query = acknowledgeNoFreeTrial ? '?acknowledgeNoFreeTrial=true' : '';
    const { session } = $tokens;
    const fill = () =>
      dataOf(api.put<Partial<Basket> | null>(`/baskets/${sku}${query}`, {}, { session }));
    const filling = lastFilling.then(fill, fill);
    lastFilling = filling;
    const { total, ...sums } = (await filling) ?? {};
    // Nobody may pay a price that they can't read.
    if (!total || !getPrice(total)) throw notPaid('The service has not priced the basket');
    if (filling !== lastFilling) throw notPaid('Another plan has been put into the basket');
    return { ...sums, total };
  },

  /** Pays what is in the basket, in the session with this number alone. */
  payWithCard: (cardId: string, session: number) =>
    api.post(`/customer/baskets/pay/${cardId}`, {}, { session, timeout: PAYMENT_TIMEOUT }),
};
