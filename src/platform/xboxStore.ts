import { createListeners } from './listeners';
import {
  type StoreBilling,
  type StoreError,
  StoreErrorCodes,
  type StorePurchase,
} from './storeBilling';

/**
 * The billing store of the Xbox, which sells to the user who is signed in on the console. A product that
 * this user has can't be bought again. The store keeps no transactions.
 */
export interface XboxStore extends StoreBilling {
  /**
   * Returns the id with which the service looks up the customer's purchases in the billing store. Both
   * arguments come from the service.
   */
  customerIdFor(accessToken: string, localReference: string): Promise<string>;
}

export const XboxPurchaseStatus = {
  SUCCESSFUL_PURCHASE: 0,
  ALREADY_OWNED: 1,
  UNSUCCESSFUL_PURCHASE: 2,
} as const;

interface XboxProduct {
  storeId: string;
  /** The variants of the product, the usual one first. */
  skus: ArrayLike<{ storeId: string }>;
  productKind: string;
  /** Whether the user owns the product. */
  isInUserCollection: boolean;
  requestPurchaseAsync(): PromiseLike<{ status: number }>;
}
interface StoreContext {
  getCustomerCollectionsIdAsync(token: string, reference: string): PromiseLike<string>;
  getAssociatedStoreProductsAsync(kinds: string[]): PromiseLike<{
    products: { hasKey(id: string): boolean; lookup(id: string): XboxProduct };
  }>;
}
declare global {
  var Windows:
    | { Services: { Store: { StoreContext: { getDefault(): StoreContext } } } }
    | undefined;
}

const KINDS = ['Consumable', 'Durable', 'UnmanagedConsumable'];

function getStoreContext(): StoreContext {
  const context = globalThis.Windows?.Services.Store.StoreContext.getDefault();
  if (!context) throw new Error('This device has no billing store');
  return context;
}

/**
 * Returns the products with these ids, in the same order. Ids that the billing store doesn't sell are
 * skipped.
 */
async function findProducts(ids: string[]): Promise<XboxProduct[]> {
  const { products } = await getStoreContext().getAssociatedStoreProductsAsync(KINDS);
  return ids.filter((id) => products.hasKey(id)).map((id) => products.lookup(id));
}

const toPurchase = ({ storeId, skus, productKind }: XboxProduct): StorePurchase => ({
  productId: storeId,
  transactionReceipt: JSON.stringify({
    productStoreId: storeId,
    skuId: skus[0]?.storeId.split('/')[1],
    productType: productKind,
  }),
});

const updates = createListeners<StorePurchase>();
const errors = createListeners<StoreError>();

async function buy(productId: string) {
  const [product] = await findProducts([productId]);
  if (!product) throw { code: 'E_ITEM_UNAVAILABLE', message: `No product match for ${productId}` };
  const { status } = await product.requestPurchaseAsync();
  const purchase = toPurchase(product);
  if (status === XboxPurchaseStatus.SUCCESSFUL_PURCHASE) {
    return updates.notify({ ...purchase, isNew: true });
  }
  const error: StoreError = {
    [XboxPurchaseStatus.ALREADY_OWNED]: { code: 'E_ALREADY_OWNED', owned: purchase },
    [XboxPurchaseStatus.UNSUCCESSFUL_PURCHASE]: { code: StoreErrorCodes.CANCELLED },
  }[status] ?? { code: StoreErrorCodes.UNKNOWN };
  errors.notify(error);
  throw error;
}

export const xboxStore: XboxStore = {
  async connect() {
    getStoreContext();
  },
  disconnect: async () => {},
  flushFailedPurchases: async () => {},
  querySubscriptions: async (ids) =>
    (await findProducts(ids)).map(({ storeId }) => ({ productId: storeId })),
  queryProducts: async () => [],
  requestPurchase: buy,
  requestSubscription: ({ productId }) => buy(productId),
  async listAvailablePurchases(orderedIds = []) {
    const ordered = await findProducts([...new Set(orderedIds)]);
    return ordered.filter(({ isInUserCollection }) => isInUserCollection).map(toPurchase);
  },
  finishTransaction: async () => {},
  onPurchaseUpdate: updates.add,
  onPurchaseError: errors.add,
  async customerIdFor(accessToken, localReference) {
    return getStoreContext().getCustomerCollectionsIdAsync(accessToken, localReference);
  },
};
