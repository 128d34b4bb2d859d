/*
 * Answers the requests that a device would send to its billing store: list products, list
 * purchases, show an offer, buy and finish. The store's name in the path selects the formats and
 * the trial rule. An offer and a purchase both read their order with `readOrder`, so they are
 * refused for the same reasons. Nothing is kept between the two requests.
 */
import { localeOf } from '../catalogue/texts';
import { validateFields } from '../core/body';
import { requireFound } from '../core/http';
import { type Call, forAnyone } from '../core/routes';
import {
  activeSalesTo,
  type Buyer,
  purchaseError,
  purchaseRecordOf,
  sell,
  storeOverridesOf,
} from './customers';
import { productFormats, startsWithTrial } from './descriptions';
import { createOffer } from './offer';
import { isSubscription, type Product, products } from './products';
import { type StoreName, stores } from './sales';
import { storeTexts } from './words';

type StoreCall = Call<{ store: string }>;

/**
 * Searching the list turns any text from the path into a `StoreName`. Other names end in the error
 * of `requireFound`.
 */
const storeOf = ({ params }: StoreCall): StoreName =>
  requireFound(
    stores.find((name) => name === params.store),
    'store',
  );

/**
 * Lists and orders both start from here, so a product named in `unknown` is neither shown nor
 * sold.
 */
const availableProducts = (call: StoreCall) => {
  const { unknown = [] } = storeOverridesOf(call).current;
  return products.filter(({ productId }) => !unknown.includes(productId));
};

/** Returns the products whose ids are in the query, in the format of the store. */
function describeProducts(call: StoreCall, isWanted: (product: Product) => boolean) {
  // Without `ids` in the query, the result is empty. Ids that match no product are skipped, and
  // the results have the order of `products`, not that of the query.
  const ids = call.query.get('ids')?.split(',') ?? [];
  const describe = productFormats[storeOf(call)];
  return availableProducts(call)
    .filter((product) => ids.includes(product.productId) && isWanted(product))
    .map((product) => describe(product, localeOf(call.headers)));
}

/**
 * Returns the buyer and the product of an order. Throws an error if the customer has bought the product
 * already.
 */
function readOrder(call: StoreCall) {
  const { customer, productId, offerToken, replaces } = validateFields(call.body, {
    customer: 'text',
    productId: 'text',
    offerToken: 'text?',
    replaces: 'text?',
  });
  const { world, headers } = call;
  const buyer: Buyer = { world, store: storeOf(call), customer };
  const product = requireFound(
    availableProducts(call).find((product) => product.productId === productId),
    'product',
  );
  // A purchase that isn't paid for yet also blocks a second order of the same product. Only the
  // text of the error differs.
  const previousSale = activeSalesTo(buyer).find((sale) => sale.productId === productId);
  const { isPending, isOwned } = storeTexts[localeOf(headers)];
  if (previousSale) throw purchaseError(previousSale.isPending ? isPending : isOwned);
  return { buyer, product, offerToken, replaces };
}

/** Endpoints that stand in for the billing stores of real devices. */
export const storeRoutes = [
  forAnyone.get('/store/:store/subscriptions', (call) => describeProducts(call, isSubscription)),

  forAnyone.get('/store/:store/products', (call) =>
    describeProducts(call, (product) => !isSubscription(product)),
  ),

  forAnyone.get('/store/:store/purchases', (call) => {
    const { world, query } = call;
    const buyer = { world, store: storeOf(call), customer: query.get('customer') ?? '' };
    return activeSalesTo(buyer).map((sale) => purchaseRecordOf(sale, world));
  }),

  /** Returns the texts of the dialog in which the customer confirms the purchase. */
  forAnyone.post('/store/:store/offer', (call) => {
    // The offer token matters only for the dialog, where it decides whether a free row is shown.
    // The purchase below doesn't read it.
    const { buyer, product, offerToken } = readOrder(call);
    const hasTrial = startsWithTrial[buyer.store](product, offerToken);
    return createOffer(product, localeOf(call.headers), call.world.clock.now(), hasTrial);
  }),

  forAnyone.post('/store/:store/purchases', (call) => {
    const { buyer, product, replaces } = readOrder(call);
    return purchaseRecordOf(sell(buyer, product, replaces), call.world);
  }),

  forAnyone.post('/store/:store/finish', (call) => {
    const { customer, transactionId } = validateFields(call.body, {
      customer: 'text',
      transactionId: 'text',
    });
    const buyer = { world: call.world, store: storeOf(call), customer };
    // Searches only the customer's active sales in this store, so the id of somebody else's
    // transaction isn't found.
    const sale = requireFound(
      activeSalesTo(buyer).find((sale) => sale.transactionId === transactionId),
      'purchase',
    );
    // Google's receipts report this flag as `acknowledged`. Finishing a purchase again leaves it
    // as it is.
    sale.isFinished = true;
    return purchaseRecordOf(sale, call.world);
  }),
];
