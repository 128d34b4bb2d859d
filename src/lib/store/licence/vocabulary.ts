import { sameNames } from '../../../foundation/sameNames';

/** The words of plans and of the stores that sell them. */

export const PurchaseStrategyType = sameNames('SUBSCRIPTION', 'PPV', 'EXTERNALLY_ACQUIRED');
export type PurchaseStrategyType = keyof typeof PurchaseStrategyType;
export const LicenceType = sameNames('STANDARD', 'FREE');
