import { LicenceType, type PurchaseStrategyType } from '../licence/vocabulary';

/** How a plan is bought. */
export interface PurchaseStrategy {
  type: PurchaseStrategyType;
  /** An ISO-8601 duration. */
  subscriptionPeriod?: string;
}

/** A price of the service's own, for sets whose client runs in a web engine. */
export interface LicenceAmount {
  /** In the smallest unit, of which `scale` digits stand behind the point. */
  amount: number;
  scale: number;
  currency: string;
  /** In the money of where the viewer is. */
  local?: boolean;
  default?: boolean;
  /** Names the amount in a basket. */
  sku: string;
}

/** A plan of the service that a viewer can buy. */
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

/** A plan as version 4 of the service sends it, beside the content that it unlocks. */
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

/** Puts the plans themselves in the place of their ids. */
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
