import { type Plan, plans } from '../catalogue/plans';
import { textFor } from '../catalogue/texts';
import { requireFound } from '../core/http';
import type { Call } from '../core/routes';

/** Whoever reads of a plan, in a language. */
type LocalisedCall = Pick<Call, 'headers'>;

export const allPlans: Plan[] = Object.values(plans);

/** What somebody can buy to watch the titles of a plan, by their ids. */
export const plansThatOpen = (licenceId: number) =>
  allPlans
    .filter(
      ({ id, price, includes }) => price && (id === licenceId || includes?.includes(licenceId)),
    )
    .map(({ id }) => id);

/** What the stores of the sets call a plan that they sell. */
export const productCodesOf = ({ name, price }: Plan) =>
  price ? [`ktx.corvane.${name.en_US.toLowerCase().replaceAll(' ', '')}`] : [];

/** The plan that the stores sell under a name. */
export const planSoldAs = (productId: string) =>
  requireFound(
    allPlans.find((plan) => productCodesOf(plan).includes(productId)),
    'plan',
  );

const shared = ({ id, name, description, strategy }: Plan, call: LocalisedCall) => ({
  id,
  name: textFor(call, name),
  description: textFor(call, description),
  purchaseStrategy: strategy,
  trialDetails: null,
  licenceDisplayStyle: { size: 'NORMAL' },
});

const rankOf = ({ family, rank }: Plan) => ({ family, rank });

/** What a plan costs where the service takes the money itself. */
export const amountsOf = ({ id, price }: Plan) =>
  price
    ? [{ sku: `plan-${id}`, amount: price.amount, scale: 2, currency: 'USD', default: true }]
    : [];

/** A plan as the list of plans sends it, and a title that it unlocks. */
export function licenceRecordOf(plan: Plan, call: LocalisedCall) {
  const codes = productCodesOf(plan);
  return {
    ...shared(plan, call),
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

/** A plan as a page sends it, once for all titles of the page that name it by its id. */
const pageLicenceOf = (plan: Plan, call: LocalisedCall) => ({
  ...shared(plan, call),
  familyRank: rankOf(plan),
  iapCodes: productCodesOf(plan).map((productCode) => ({ productCode })),
});

/** The plans that the titles of a page name by their ids. */
export const licencesIn = (titles: { licenceIds?: number[] }[], call: LocalisedCall) =>
  allPlans
    .filter(({ id }) => titles.some(({ licenceIds }) => licenceIds?.includes(id)))
    .map((plan) => pageLicenceOf(plan, call));
