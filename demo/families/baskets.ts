/*
 * Lets an account order a plan by the `sku` of a price and pay for it with a saved card. Ordering
 * puts the plan in the viewer's basket, and paying grants it and empties the basket, so a payment
 * needs an order before it.
 */
import type { Plan } from '../catalogue/plans';
import { validateFields } from '../core/body';
import { HttpError, requireFound } from '../core/http';
import { numberedPage } from '../core/paging';
import { forViewer, type ViewerCall } from '../core/routes';
import { memoizePerViewer } from '../core/world';
import { accountPlansOf, grantPlan, isActive } from '../people/accountPlans';
import { accountOf } from '../people/accounts';
import { cardsOf } from '../people/cards';
import { allPlans, amountsOf } from '../records/licences';

/**
 * One entry for each price of each plan, so that a `sku` leads to both the price and its plan.
 */
const prices = allPlans.flatMap((plan) => amountsOf(plan).map((price) => ({ plan, price })));

/** Tax rate, as a fraction of the price without tax. */
const TAX_RATE = 0.2;

/**
 * A basket holds at most one plan. A new order replaces the previous one.
 */
const basketOf = memoizePerViewer((): { plan?: Plan } => ({}));

const hasTrial = ({ price }: Plan) => Boolean(price?.trial);

/** Whether the account has ever had a plan with a free trial. Each account gets only one trial. */
const hasUsedTrial = (call: ViewerCall) =>
  allPlans.some((plan) => hasTrial(plan) && accountPlansOf(call).has(plan.id));

/**
 * Endpoints for buying plans by card. Clients that run in a device's browser use them, because they
 * have no billing store.
 */
export const basketsRoutes = [
  forViewer.get('/api/v2/customer/cards', (call) => {
    const { items, ...page } = numberedPage(cardsOf(accountOf(call)), call.query);
    return { cards: items, ...page };
  }),

  forViewer.put('/api/v2/baskets/:sku', (call) => {
    // Called only for its check: guests are rejected here, before anything else is looked at.
    accountOf(call);
    validateFields(call.body, {});
    const { plan, price } = requireFound(
      prices.find(({ price }) => price.sku === call.params.sku),
      'price',
    );
    // Only an active plan blocks the order. A plan that has ended can be bought again.
    if (isActive(accountPlansOf(call).get(plan.id))) {
      throw new HttpError(409, 'The account has this plan');
    }
    const hasAgreed = call.query.get('acknowledgeNoFreeTrial') === 'true';
    if (hasTrial(plan) && hasUsedTrial(call) && !hasAgreed) {
      throw new HttpError(409, 'freeTrialDenied');
    }
    basketOf(call).plan = plan;

    const { amount, currency, scale } = price;
    // The price includes the tax. For 599, the tax is 599 - 599 / 1.2 = 99.83, rounded to 100, and
    // the subtotal is the remaining 499. Subtracting the rounded tax keeps the sum equal to the
    // total.
    const tax = Math.round(amount - amount / (1 + TAX_RATE));
    const money = (value: number) => ({ amount: value, currency, scale });
    return { subTotal: money(amount - tax), tax: money(tax), total: money(amount) };
  }),

  forViewer.post('/api/v2/customer/baskets/pay/:card', (call) => {
    const cards = cardsOf(accountOf(call));
    requireFound(
      cards.find(({ cardId }) => cardId === call.params.card),
      'card',
    );
    const basket = basketOf(call);
    if (!basket.plan) throw new HttpError(409, 'The basket is empty');
    const since = call.world.clock.now();
    // Nothing is awaited between the check of the basket and its emptying, so two payments at the
    // same time can't both grant the plan.
    grantPlan(call, basket.plan, { status: 'ACTIVE', provider: 'STRIPE', since });
    basket.plan = undefined;
  }),
];
