import { sameNames } from '../../../foundation/sameNames';

export const PurchaseStrategyType = sameNames(
  'SUBSCRIPTION',
  'FIXED_DATE',
  'PPV',
  'EXTERNALLY_ACQUIRED',
);
export type PurchaseStrategyType = keyof typeof PurchaseStrategyType;
export const LicenceType = sameNames('STANDARD', 'FREE');
export const LicenceStatus = sameNames('ACTIVE', 'INACTIVE', 'TRIAL_ACTIVE', 'EXPIRED');
/** Further values in the service's data about plans. This client doesn't evaluate them. */
export const SubscriptionPendingAction = sameNames(
  'REFRESH_PAYMENT_DETAILS',
  'CONFIRMED_PAYMENT_REQUIRED',
);
export const AutoRenewingStatus = sameNames('UNKNOWN_RENEWING', 'AUTO_RENEWING', 'NON_RENEWING');
export const PauseState = sameNames(
  'ALLOWED',
  'NOT_ALLOWED',
  'PAUSED',
  'PAUSE_REQUESTED',
  'RESUME_REQUESTED',
);
export const LicenceStyleSize = sameNames('SMALLER', 'NORMAL', 'LARGER');
export const RevokeEntitlementType = sameNames('ALLOW', 'DISALLOW');
export const ActivationStrategyType = sameNames('CONFIRM_PAYMENT');
export const PriceMigrationType = sameNames('OPT_OUT', 'OPT_IN');
export const PriceMigrationStatus = sameNames('LEAVE', 'CONTINUE');
export const DiscountState = sameNames('ACTIVE', 'UPCOMING', 'EXPIRED');
export const DiscountType = sameNames('PERCENTAGE', 'AMOUNT');
export const AppliedDiscountStatus = sameNames('DISCOUNT_ALREADY_APPLIED', 'CAN_APPLY_DISCOUNT');
export const DiscountSource = sameNames('CANCELLATION_DISCOUNT', 'PROMOTIONAL_DISCOUNT');

/** The provider through which a plan is paid. */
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
