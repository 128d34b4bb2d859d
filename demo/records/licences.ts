import { type Plan, plans } from '../catalogue/plans';
import { textFor } from '../catalogue/texts';
import { requireFound } from '../core/http';
import type { Call } from '../core/routes';

/** A request whose headers determine the language of the response. */
type LocalisedCall = Pick<Call, 'headers'>;

export const allPlans: Plan[] = Object.values(plans);

/**
 * Returns the ids of the plans that viewers can buy to watch the titles of a plan: the plan itself and
 * larger ones that include it.
 */
export const plansThatUnlock = (licenceId: number) =>
  allPlans
    .filter(
      ({ id, price, includes }) => price && (id === licenceId || includes?.includes(licenceId)),
    )
    .map(({ id }) => id);

/** Returns the product ids of a plan in the billing stores, which sell only plans with a price. */
export const productCodesOf = ({ name, price }: Plan) =>
  price ? [`ktx.corvane.${name.en_US.toLowerCase().replaceAll(' ', '')}`] : [];

/** Returns the plan with a product id of the billing stores. Throws a 404 if there is none. */
export const planByProductId = (productId: string) =>
  requireFound(
    allPlans.find((plan) => productCodesOf(plan).includes(productId)),
    'plan',
  );

const commonFieldsOf = ({ id, name, description, strategy }: Plan, call: LocalisedCall) => ({
  id,
  name: textFor(call, name),
  description: textFor(call, description),
  purchaseStrategy: strategy,
  trialDetails: null,
  licenceDisplayStyle: { size: 'NORMAL' },
});

const rankOf = ({ family, rank }: Plan) => ({ family, rank });

/** Returns the price of a plan for viewers who pay the service directly by card. */
export const amountsOf = ({ id, price }: Plan) =>
  price
    ? [{ sku: `plan-${id}`, amount: price.amount, scale: 2, currency: 'USD', default: true }]
    : [];

/** Returns a plan as the API sends it in the list of plans, and in titles that it unlocks. */
export function licenceRecordOf(plan: Plan, call: LocalisedCall) {
  const codes = productCodesOf(plan);
  return {
    ...commonFieldsOf(plan, call),
    ...rankOf(plan),
    type: plan.isFree ? 'FREE' : 'STANDARD',
    amounts: amountsOf(plan),
    metaFields: {},
    permitVpnAccess: true,
    iOSIAPCodes: codes,
    androidIAPCodes: codes,
    amazonIAPCodes: codes,
    microsoftIAPCodes: codes,
    rokuIAPCodes: codes,
  };
}

/**
 * Returns a plan as the API sends it with a page. The titles of the page refer to the plan by its id.
 */
const pageLicenceOf = (plan: Plan, call: LocalisedCall) => ({
  ...commonFieldsOf(plan, call),
  familyRank: rankOf(plan),
  iapCodes: productCodesOf(plan).map((productCode) => ({ productCode })),
});

/** Returns the plans to which the titles of a page refer. */
export const licencesIn = (titles: { licenceIds?: number[] }[], call: LocalisedCall) =>
  allPlans
    .filter(({ id }) => titles.some(({ licenceIds }) => licenceIds?.includes(id)))
    .map((plan) => pageLicenceOf(plan, call));
