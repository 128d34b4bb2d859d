import { $tokens } from '../../../../foundation/tokens';
import { api, dataOf } from '../../../../lib/store/core/api';
import type { LicenceAmount } from '../../../../lib/store/core/licences';
import type { Money } from '../../amounts';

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
  total?: Money;
}

/** A bank may take its time. */
const PAYMENT_TIMEOUT = 30_000;

let lastFilling: Promise<unknown> = Promise.resolve();

/** What the service is asked where it takes the money itself. */
export const CardPaymentApi = {
  async savedCards(): Promise<SavedCard[]> {
    const answer = await dataOf(
      api.get<{ cards?: SavedCard[] | null } | null>('/customer/cards?rpp=10'),
    );
    return answer?.cards ?? [];
  },

  /**
   * Puts this into the basket in place of what was there, in turn: none that comes late may take the
   * place of a later one. Refused to who would pay at once and may expect a free trial, unless they know.
   */
  addToBasket({ sku }: LicenceAmount, acknowledgeNoFreeTrial = false): Promise<Basket> {
    const query = acknowledgeNoFreeTrial ? '?acknowledgeNoFreeTrial=true' : '';
    const { session } = $tokens;
    const fill = () => dataOf(api.put<Basket>(`/baskets/${sku}${query}`, {}, { session }));
    const filling = lastFilling.then(fill, fill);
    lastFilling = filling;
    return filling;
  },

  payWithCard: (cardId: string) =>
    api.post(`/customer/baskets/pay/${cardId}`, {}, { timeout: PAYMENT_TIMEOUT }),
};
