import { LicenceType, type PurchaseStrategyType } from '../licence/vocabulary';

/** Describes how a plan is paid for, for example once or per month. */
export interface PurchaseStrategy {
  type: PurchaseStrategyType;
  /** The time between two payments, as an ISO 8601 duration. */
  subscriptionPeriod?: string;
}

/** A price for buying a plan from the service itself, on devices without a billing store. */
export interface LicenceAmount {
  /** The price as an integer without a decimal point. Its last `scale` digits are the decimals. */
  amount: number;
  scale: number;
  currency: string;
  /** Whether the price is in the currency of the viewer's country. */
  local?: boolean;
  default?: boolean;
  /** The product code that puts the plan into the basket at this price. */
  sku: string;
}

/** A plan that viewers can buy, with its product codes in the billing stores. */
export interface Licence {
  id: number | string;
  name?: string;
  description?: string;
  type?: string;
  purchaseStrategy?: PurchaseStrategy;
  rank?: number;
  family?: number | string;
  trialDetails?: object | null;
  licenceDisplayStyle?: unknown;
  amounts?: LicenceAmount[] | null;
  metaFields?: object;
  permitVpnAccess?: boolean;
  iOSIAPCode?: string;
  iOSIAPCodes?: string[];
  androidIAPCode?: string;
  androidIAPCodes?: string[];
  amazonIAPCode?: string;
  amazonIAPCodes?: string[];
  microsoftIAPCodes?: string[];
  rokuIAPCodes?: string[];
}

/**
 * A plan in the format of version 4 of the service's API. The service sends it together with the
 * content that it unlocks.
 */
export interface LicenceV4
  extends Pick<
    Licence,
    'id' | 'name' | 'description' | 'licenceDisplayStyle' | 'purchaseStrategy' | 'trialDetails'
  > {
  familyRank?: { family?: number | string; rank?: number };
  iapCodes?: { productCode: string }[];
}

interface ContentV4 {
  licenceIds?: Licence['id'][] | null;
}

export const isContentV4 = (content: object): content is ContentV4 => 'licenceIds' in content;

function licenceOf({ familyRank, iapCodes, ...licence }: LicenceV4): Licence {
  const codes = (iapCodes ?? []).map(({ productCode }) => productCode);
  const [code] = codes;
  return {
    id: licence.id,
    name: licence.name,
    description: licence.description,
    type: LicenceType.STANDARD,
    purchaseStrategy: licence.purchaseStrategy,
    rank: familyRank?.rank,
    family: familyRank?.family,
    trialDetails: licence.trialDetails,
    licenceDisplayStyle: licence.licenceDisplayStyle,
    amounts: [],
    metaFields: {},
    permitVpnAccess: true,
    iOSIAPCodes: codes,
    androidIAPCodes: codes,
    amazonIAPCodes: codes,
    microsoftIAPCodes: codes,
    rokuIAPCodes: codes,
    iOSIAPCode: code,
    androidIAPCode: code,
    amazonIAPCode: code,
  };
}

/**
 * Replaces the plan ids of a title with the plans from `licences`. Leaves out ids without a plan in
 * `licences`, and plans without `iapCodes`.
 */
export function transformV4Content<Content extends object>(
  content: Content,
  licences?: LicenceV4[] | null,
): Omit<Content, 'licenceIds'> & { availablePurchases?: Licence[] } {
  if (!isContentV4(content)) return content;
  const { licenceIds, ...others } = content;
  const byId = new Map(licences?.map((licence) => [licence.id, licence]));
  const availablePurchases = (licenceIds ?? []).flatMap((id) => {
    const licence = byId.get(id);
    return licence?.iapCodes ? [licenceOf(licence)] : [];
  });
  return { ...(others as Omit<Content, 'licenceIds'>), availablePurchases };
}
