import { localeOf } from '../catalogue/texts';
import { validateFields } from '../core/body';
import { requireFound } from '../core/http';
import { type Call, forAnyone } from '../core/routes';
import { type Customer, purchaseRecordOf, refusalWith, salesTo, sell, wishesOf } from './customers';
import { beginsFree, descriptionsIn } from './descriptions';
import { offerOf } from './offer';
import { isSubscription, type Product, products } from './products';
import { type StoreName, stores } from './sales';
import { words } from './words';

type Asked = Call<{ store: string }>;

const storeIn = ({ params }: Asked): StoreName =>
  requireFound(
    stores.find((name) => name === params.store),
    'store',
  );

const productsIn = (call: Asked) => {
  const { unknown = [] } = wishesOf(call).now;
  return products.filter(({ productId }) => !unknown.includes(productId));
};

/** Those of the products that the query names, as the store describes them. */
function described(call: Asked, isWanted: (product: Product) => boolean) {
  const ids = call.query.get('ids')?.split(',') ?? [];
  const describe = descriptionsIn[storeIn(call)];
  return productsIn(call)
    .filter((product) => ids.includes(product.productId) && isWanted(product))
    .map((product) => describe(product, localeOf(call.headers)));
}

/** Who wants to buy what. Nobody can buy the same thing twice. */
function orderIn(call: Asked) {
  const { customer, productId, offerToken, replaces } = validateFields(call.body, {
    customer: 'text',
    productId: 'text',
    offerToken: 'text?',
    replaces: 'text?',
  });
  const { world, headers } = call;
  const buyer: Customer = { world, store: storeIn(call), customer };
  const product = requireFound(
    productsIn(call).find((product) => product.productId === productId),
    'product',
  );
  const before = salesTo(buyer).find((sale) => sale.productId === productId);
  const { isPending, isOwned } = words[localeOf(headers)];
  if (before) throw refusalWith(before.isPending ? isPending : isOwned);
  return { buyer, product, offerToken, replaces };
}

/** The stores that sets have: what they sell, and what each customer has bought. */
export const storeRoutes = [
  forAnyone.get('/store/:store/subscriptions', (call) => described(call, isSubscription)),

  forAnyone.get('/store/:store/products', (call) =>
    described(call, (product) => !isSubscription(product)),
  ),

  forAnyone.get('/store/:store/purchases', (call) => {
    const { world, query } = call;
    const buyer = { world, store: storeIn(call), customer: query.get('customer') ?? '' };
    return salesTo(buyer).map((sale) => purchaseRecordOf(sale, world));
  }),

  /** What the customer has to agree to. */
  forAnyone.post('/store/:store/offer', (call) => {
    const { buyer, product, offerToken } = orderIn(call);
    const isFreeFirst = beginsFree[buyer.store](product, offerToken);
    return offerOf(product, localeOf(call.headers), call.world.clock.now(), isFreeFirst);
  }),

  forAnyone.post('/store/:store/purchases', (call) => {
    const { buyer, product, replaces } = orderIn(call);
    return purchaseRecordOf(sell(buyer, product, replaces), call.world);
  }),

  forAnyone.post('/store/:store/finish', (call) => {
    const { customer, transactionId } = validateFields(call.body, {
      customer: 'text',
      transactionId: 'text',
    });
    const buyer = { world: call.world, store: storeIn(call), customer };
    const sale = requireFound(
      salesTo(buyer).find((sale) => sale.transactionId === transactionId),
      'purchase',
    );
    sale.isFinished = true;
    return purchaseRecordOf(sale, call.world);
  }),
];
