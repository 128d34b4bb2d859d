import { $tokens } from '../../foundation/tokens';
import type { AppAction } from '../../lib/store/core/actions';
import { getStore } from '../../lib/store/core/holder';
import { fetchHome } from '../../lib/store/initialisation';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { productCodeOf } from '../../lib/store/licence/productCode';
import { LicenceType, PurchaseStrategyType } from '../../lib/store/licence/vocabulary';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import type { StoreBilling, StoreProduct } from '../../platform/storeBilling';
import { $authentication } from '../../session/authentication';
import { settling } from './Deliveries';
import { formatProduct, formatSubscription } from './formatProduct';
import { PurchaseApi } from './PurchaseApi';

/** Plans that somebody can buy, here or elsewhere. */
const purchasableOrExternallyAcquiredOnly = ({ licence }: LicenceEntry) =>
  licence.type !== LicenceType.FREE ||
  licence.purchaseStrategy?.type === PurchaseStrategyType.EXTERNALLY_ACQUIRED;

/** What the store has said before holds while it does not answer. */
function withKnownPrices(entries: LicenceEntry[]) {
  const { licences = [] } = getStore()?.getState().purchase ?? {};
  return entries.map(
    (entry) => licences.find(({ licence }) => licence.id === entry.licence.id) ?? entry,
  );
}

const isWithoutPrice = (entry: LicenceEntry) =>
  Boolean(productCodeOf(entry)) && !entry.licence.storePrice;

interface Wanted {
  /** The plans are those that came with a title, and not asked for. */
  useContentLicences?: boolean;
  licences?: LicenceEntry[];
}

/** The plans of the service with what the set's store wants for them. */
export class Plans {
  private loads = 0;
  private areWithoutPrices = false;

  constructor(
    private readonly billing: StoreBilling,
    /** Gives whether the store is there. */
    private readonly connect: () => Promise<boolean>,
  ) {}

  /** Puts them into the store of the client. Of several loads, the last one counts. */
  async fetch({ useContentLicences = false, licences: given = [] }: Wanted = {}) {
    const load = ++this.loads;
    this.areWithoutPrices = false;
    const { session } = $tokens;
    const tell = (action: AppAction) => {
      if (load === this.loads && session === $tokens.session) getStore()?.dispatch(action);
    };
    tell(PurchaseActions.fetchLicencesRequest());
    try {
      const entries = useContentLicences ? given : await this.plansOfViewer();
      if (!useContentLicences) tell(PurchaseActions.fetchLicencesSuccess(entries));
      return await this.fetchPrices(entries.filter(purchasableOrExternallyAcquiredOnly), tell);
    } catch (error) {
      console.warn('The plans cannot be loaded', error);
      tell(PurchaseActions.fetchLicencesFailure(error as object));
      return undefined;
    }
  }

  private async fetchPrices(licences: LicenceEntry[], tell: (action: AppAction) => void) {
    tell(PurchaseActions.fetchStoreProductsRequest());
    try {
      const ids = licences.map((entry) => productCodeOf(entry));
      const { products, isWhole } = await this.askStore(ids);
      const plans = isWhole ? licences : withKnownPrices(licences);
      tell(PurchaseActions.fetchStoreProductsSuccess({ licences: plans, products }));
      if (!isWhole && getStore()?.getState().purchase.licences.some(isWithoutPrice)) {
        throw new Error('The store does not say what some plans cost');
      }
      return products;
    } catch (error) {
      this.areWithoutPrices = true;
      tell(PurchaseActions.fetchStoreProductsFailure(error as object));
      return undefined;
    }
  }

  /**
   * What the viewer sees was loaded without a plan that they have now. Nothing that they are doing is
   * disturbed.
   */
  async showAnew() {
    await settling();
    fetchHome();
    await this.fetch();
  }

  /** Guests and children buy nothing. */
  private async plansOfViewer() {
    const { isLoggedIn, isKidsProfile } = $authentication;
    return isLoggedIn && !isKidsProfile ? PurchaseApi.getLicences() : [];
  }

  /** The store is there now, maybe too late for those who have asked for the plans. */
  async onStoreOpen() {
    if (this.areWithoutPrices) await this.fetch();
  }

  /**
   * What the store sells of these. A subscription goes before a product of the same id. Fails while the
   * store is away.
   */
  async getProducts(productIds: (string | undefined)[]): Promise<StoreProduct[]> {
    return (await this.askStore(productIds)).products;
  }

  private async askStore(productIds: (string | undefined)[]) {
    const ids = productIds.filter((id): id is string => Boolean(id));
    if (ids.length === 0) return { products: [], isWhole: true };
    if (!(await this.connect())) throw new Error('The store is out of reach');
    const { billing } = this;
    const answers = await Promise.all([
      this.queried(billing.querySubscriptions(ids), formatSubscription),
      this.queried(billing.queryProducts(ids), formatProduct),
    ]);
    if (!answers.some(Boolean)) throw new Error('The store does not answer');
    const products = answers.flatMap((answer) => answer ?? []);
    const byId = new Map(products.reverse().map((product) => [product.productId, product]));
    return { products: [...byId.values()], isWhole: answers.every(Boolean) };
  }

  /** One kind is not lost with the other. */
  private async queried(
    query: Promise<StoreProduct[]>,
    format: (product: StoreProduct) => StoreProduct,
  ) {
    try {
      return (await query).map(format);
    } catch (error) {
      console.warn('The store does not say what some plans cost', error);
      return undefined;
    }
  }
}
