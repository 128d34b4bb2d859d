import { sameNames } from '../../../foundation/sameNames';

/** The words of plans and of the stores that sell them. */

export const PurchaseStrategyType = sameNames('SUBSCRIPTION', 'PPV', 'EXTERNALLY_ACQUIRED');
export type PurchaseStrategyType = keyof typeof PurchaseStrategyType;
export const LicenceType = sameNames('STANDARD', 'FREE');
export const LicenceStatus = sameNames('ACTIVE', 'INACTIVE', 'TRIAL_ACTIVE');
export const AutoRenewingStatus = sameNames('AUTO_RENEWING', 'UNKNOWN_RENEWING');
export const PaymentProviders = sameNames(
  'APPLE_IAP',
  'GOOGLE_IAP',
  'AMAZON_IAP',
  'ROKU_IAP',
  'MICROSOFT_IAP',
  'PAYCELL',
  'PAYPAL',
  'ADYEN',
  'ZERO_BALANCE',
  'STRIPE',
);

export const AppStore = { APPLE: 0, AMAZON: 1, GOOGLE: 2, UNKNOWN: 3 } as const;
export type AppStore = (typeof AppStore)[keyof typeof AppStore];

export const END_POINTS = {
  licences: '/licence',
  receiptApple: '/appleStore/receipt',
  receiptGoogle: '/googlePlay/receipt',
  receiptAmazon: '/amazoniap/receipt',
} as const;
