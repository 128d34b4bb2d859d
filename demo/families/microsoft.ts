import { randomUUID } from 'node:crypto';
import { requireOneOf, validateFields } from '../core/body';
import { HttpError } from '../core/http';
import { forViewer } from '../core/routes';
import { memoizePerViewer } from '../core/world';
import { accountOf } from '../people/accounts';
import { claimPurchase } from '../people/purchases';
import { planByProductId } from '../records/licences';

/**
 * Whether the account is linked to a customer of Microsoft's store. This is necessary before purchases
 * are accepted.
 */
const linkOf = memoizePerViewer(() => ({ isLinked: false }));

/** Endpoints for purchases in Microsoft's store, which clients can use only on an Xbox. */
export const microsoftRoutes = [
  forViewer.get('/api/v2/customer/microsoft/access-token', (call) => {
    const { id } = accountOf(call);
    linkOf(call).isLinked = true;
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
    // Trust all receipts of linked accounts, because the demo can't ask Microsoft's store about them.
    if (!linkOf(call).isLinked) throw new HttpError(403, 'Link the account to the store first');
    claimPurchase(call, planByProductId(productStoreId), {
      provider: 'MICROSOFT_IAP',
      transactionId: `${userStoreId} ${productStoreId}`,
      since: call.world.clock.now(),
    });
  }),
];
