import { randomUUID } from 'node:crypto';
import { requireOneOf, validateFields } from '../core/body';
import { HttpError } from '../core/http';
import { forViewer } from '../core/routes';
import { memoizePerViewer } from '../core/world';
import { accountOf } from '../people/accounts';
import { claimPurchase } from '../people/purchases';
import { planByProductId } from '../records/licences';

/** Whether the account has been linked to a customer of the store. */
const linkOf = memoizePerViewer(() => ({ isAsked: false }));

/** Purchases in Microsoft's store, which no machine but an Xbox has. */
export const microsoftRoutes = [
  forViewer.get('/api/v2/customer/microsoft/access-token', (call) => {
    const { id } = accountOf(call);
    linkOf(call).isAsked = true;
    return { accessToken: randomUUID(), localReference: id };
  }),

  forViewer.post('/api/v2/microsoftiap/receipt', (call) => {
    const { productStoreId, productType, userStoreId } = validateFields(call.body, {
      productStoreId: 'text',
      skuId: 'text',
      productType: 'text',
      userStoreId: 'text',
    });
    requireOneOf(['Consumable', 'Durable', 'UnmanagedConsumable'], productType);
    // The store itself cannot be asked, so whoever is linked to a customer is believed.
    if (!linkOf(call).isAsked) throw new HttpError(403, 'The account is linked to no customer');
    claimPurchase(call, planByProductId(productStoreId), {
      provider: 'MICROSOFT_IAP',
      transactionId: `${userStoreId} ${productStoreId}`,
      since: call.world.clock.now(),
    });
  }),
];
