import { $tokens } from '../../foundation/tokens';
import { withoutNulls } from '../../foundation/withoutNulls';
import type { AppAction } from '../../lib/store/core/actions';
import { getStore } from '../../lib/store/core/holder';
import { fetchHome } from '../../lib/store/initialisation';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { getProductCode } from '../../lib/store/licence/productCode';
import { LicenceType, PurchaseStrategyType } from '../../lib/store/licence/vocabulary';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import type { StoreBilling, StoreProduct } from '../../platform/storeBilling';
import { $authentication } from '../../session/authentication';
import { waitForUnlock } from './Deliveries';
import { formatProduct, formatSubscription } from './formatProduct';
import { PurchaseApi } from './PurchaseApi';

/**
 * Whether the viewer can buy the plan here or get it elsewhere. Excludes plans that are free for
 * everybody.
 */
const purchasableOrExternallyAcquiredOnly = ({ licence }: LicenceEntry) =>
  licence.type !== LicenceType.FREE ||
  licence.purchaseStrategy?.type === PurchaseStrategyType.EXTERNALLY_ACQUIRED;

/**
 * Returns the plans with the prices that are already in the Redux store. Used when the billing store
 * has answered only one of two queries, for subscriptions or for other products.
 */
function withKnownPrices(entries: LicenceEntry[]) {
  const { licences = [] } = getStore()?.getState().purchase ?? {};
  return entries.map(
    (entry) => licences.find(({ licence }) => licence.id === entry.licence.id) ?? entry,
  );
}

const lacksPrice = (entry: LicenceEntry) =>
  Boolean(getProductCode(entry)) && !entry.licence.storePrice;

interface FetchOptions {
  /**
   * Whether to use the `licences`, which came with a title, instead of loading all plans from the
   * service.
   */
  useContentLicences?: boolean;
  licences?: LicenceEntry[];
}

/** Loads the plans from the service and their prices from the billing store. */
export class Plans {
  private latestLoad = 0;
  private arePricesMissing = false;

  constructor(
    private readonly billing: StoreBilling,
    /** Connects to the billing store. Returns whether it can be reached. */
    private readonly connect: () => Promise<boolean>,
  ) {}

  /**
   * Loads the plans and their prices into the Redux store. If several loads overlap, only the latest
   * one counts.
   */
  async fetch({ useContentLicences = false, licences: contentLicences = [] }: FetchOptions = {}) {
    const load = ++this.latestLoad;
    this.arePricesMissing = false;
    const { session } = $tokens;
    const dispatchIfCurrent = (action: AppAction) => {
      if (load === this.latestLoad && session === $tokens.session) getStore()?.dispatch(action);
    };
    dispatchIfCurrent(PurchaseActions.fetchLicencesRequest());
    try {
      const entries = useContentLicences ? contentLicences : await this.fetchPlans();
      if (!useContentLicences) dispatchIfCurrent(PurchaseActions.fetchLicencesSuccess(entries));
      return await this.fetchPrices(
        entries.filter(purchasableOrExternallyAcquiredOnly),
        dispatchIfCurrent,
      );
    } catch (error) {
      console.warn("The plans can't be loaded", error);
      dispatchIfCurrent(PurchaseActions.fetchLicencesFailure(error as object));
      return undefined;
    }
  }

  private async fetchPrices(
    licences: LicenceEntry[],
    dispatchIfCurrent: (action: AppAction) => void,
  ) {
    dispatchIfCurrent(PurchaseActions.fetchStoreProductsRequest());
    try {
      const ids = licences.map((entry) => getProductCode(entry));
      const { products, isComplete } = await this.queryStore(ids);
      const plans = isComplete ? licences : withKnownPrices(licences);
      dispatchIfCurrent(PurchaseActions.fetchStoreProductsSuccess({ licences: plans, products }));
      if (!isComplete && getStore()?.getState().purchase.licences.some(lacksPrice)) {
        throw new Error('The billing store has returned no price for some plans');
      }
      return products;
    } catch (error) {
      this.arePricesMissing = true;
      dispatchIfCurrent(PurchaseActions.fetchStoreProductsFailure(error as object));
      return undefined;
    }
  }

  /**
   * Reloads Home and the list of plans after the viewer has got a plan. Doesn't navigate, so that the
   * viewer isn't interrupted.
   */
  async reloadContent() {
    await waitForUnlock();
    fetchHome();
    await this.fetch();
  }

  /** Loads the plans from the service. Returns none for guests and children, who can't buy. */
  private async fetchPlans() {
    const { isLoggedIn, isKidsProfile } = $authentication;
    return isLoggedIn && !isKidsProfile ? PurchaseApi.getLicences() : [];
  }

  /** Called when the billing store is connected. Loads the prices that couldn't be loaded before. */
  async onStoreOpen() {
    if (this.arePricesMissing) await this.fetch();
  }

  /**
   * Returns the billing store's products with these ids. If a subscription and another product have the
   * same id, the subscription is returned. Rejects while the billing store can't be reached.
   */
  async getProducts(productIds: (string | undefined)[]): Promise<StoreProduct[]> {
    return (await this.queryStore(productIds)).products;
  }

  private async queryStore(productIds: (string | undefined)[]) {
    const ids = productIds.filter((id): id is string => Boolean(id));
    if (ids.length === 0) return { products: [], isComplete: true };
    if (!(await this.connect())) throw new Error("The billing store can't be reached");
    const { billing } = this;
    const answers = await Promise.all([
      this.tryQuery(billing.querySubscriptions(ids), formatSubscription),
      this.tryQuery(billing.queryProducts(ids), formatProduct),
    ]);
    if (!answers.some(Boolean)) throw new Error('The billing store has rejected all queries');
    const products = answers.flatMap((answer) => answer ?? []);
    const byId = new Map(products.reverse().map((product) => [product.productId, product]));
    return { products: [...byId.values()], isComplete: answers.every(Boolean) };
  }

  /**
   * Returns the formatted products, without fields that are null. If the query fails, returns undefined
   * instead of throwing an error, because the caller can continue without these products.
   */
  private async tryQuery(
    query: Promise<StoreProduct[]>,
    format: (product: StoreProduct) => StoreProduct,
  ) {
    try {
      return (await query).map((product) => format(withoutNulls(product)));
    } catch (error) {
      console.warn('The billing store has rejected a query', error);
      return undefined;
    }
  }
}
