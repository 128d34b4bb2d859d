/** The store of the Xbox, which sells to whoever is signed in on the console. */
export interface XboxStore {
  /** Names its customer, for the service that has asked with this token. */
  customerIdFor(accessToken: string, localReference: string): Promise<string>;
  /** The first of these that the store sells for this client. */
  findProduct(ids: readonly string[]): Promise<XboxProduct | undefined>;
}

export interface XboxProduct {
  storeId: string;
  /** The ways in which it is sold, the usual one first. */
  skus: ArrayLike<{ storeId: string }>;
  productKind: string;
  /** Asks the viewer for the money. */
  requestPurchaseAsync(): PromiseLike<{ status: number }>;
}

export const XboxPurchaseStatus = {
  SUCCESSFUL_PURCHASE: 0,
  ALREADY_OWNED: 1,
  UNSUCCESSFUL_PURCHASE: 2,
} as const;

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

function storeHere(): StoreContext {
  const store = globalThis.Windows?.Services.Store.StoreContext.getDefault();
  if (!store) throw new Error('There is no store on this set');
  return store;
}

export const xboxStore: XboxStore = {
  async customerIdFor(accessToken, localReference) {
    return storeHere().getCustomerCollectionsIdAsync(accessToken, localReference);
  },
  async findProduct(ids) {
    const { products } = await storeHere().getAssociatedStoreProductsAsync(KINDS);
    const id = ids.find((id) => products.hasKey(id));
    return id === undefined ? undefined : products.lookup(id);
  },
};
