import { type Plan, plans } from '../catalogue/plans';

/** Cheapest first. */
export const allPlans: Plan[] = Object.values(plans);

/** What the app stores call a plan. */
export const productCodeOf = ({ name }: Plan) => `ktx.corvane.${name.toLowerCase()}.monthly`;

const shared = ({ id, name, description }: Plan) => ({
  id,
  name,
  description,
  purchaseStrategy: { type: 'SUBSCRIPTION', subscriptionPeriod: 'P1M' },
  trialDetails: null,
  licenceDisplayStyle: { size: 'NORMAL' },
});

/** Plans of different families can be held side by side; each of ours is a family of its own. */
const rankOf = (plan: Plan) => ({ family: plan.id, rank: allPlans.indexOf(plan) + 1 });

/** A plan as the list of plans sends it, and a title that it unlocks. */
export function licenceRecordOf(plan: Plan) {
  const codes = [productCodeOf(plan)];
  return {
    ...shared(plan),
    ...rankOf(plan),
    type: 'STANDARD',
    amounts: [],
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
const pageLicenceOf = (plan: Plan) => ({
  ...shared(plan),
  familyRank: rankOf(plan),
  iapCodes: [{ productCode: productCodeOf(plan) }],
});

/** The plans that the titles of a page name by their ids. */
export const licencesIn = (titles: { licenceIds?: number[] }[]) =>
  allPlans
    .filter(({ id }) => titles.some(({ licenceIds }) => licenceIds?.includes(id)))
    .map(pageLicenceOf);
